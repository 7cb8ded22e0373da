namespace Ashmere.UX.Popup;

/// <summary>What the player has won and not collected yet.</summary>
public sealed class AwardedRewardsProvider(CommandPipeline pipeline, PlayerModel playerModel, PlayerInfoController? playerInfoController) : IRewardProvider
{
    public int GetGachaCount() => playerModel.AwardedRewards.Count;

    public GachaModel PeekNextGacha() => playerModel.AwardedRewards[0];

    public void ClaimNextGacha()
    {
        pipeline.ExecuteCommand(new CollectRewardCommand(playerModel, 0, false));
        playerInfoController?.UpdatePlayerLevelXpCountryAndTopCards();
    }

    public bool IsIAPProvider() => false;
}
