namespace Ashmere.UX.Popup;

/// <summary>What the player has won and not collected yet.</summary>
/// <param name="pipeline">The session.</param>
/// <param name="playerModel">The player.</param>
/// <param name="playerInfoController">Hears of a claim.</param>
/// <param name="reward">Only this one. Null for all, one after the other.</param>
public sealed class AwardedRewardsProvider(CommandPipeline pipeline, PlayerModel playerModel, PlayerInfoController? playerInfoController, GachaModel? reward = null)
    : IRewardProvider
{
    private GachaModel? _shown;

    public int GetGachaCount() => reward == null ? playerModel.AwardedRewards.Count : playerModel.AwardedRewards.Contains(reward) ? 1 : 0;

    public GachaModel PeekNextGacha() => _shown = reward ?? playerModel.AwardedRewards[0];

    public void ClaimNextGacha()
    {
        PlayerModelClientHelpers.CollectReward(playerModel, pipeline, _shown);
        playerInfoController?.UpdatePlayerLevelXpCountryAndTopCards();
    }

    public bool IsIAPProvider() => false;
}
