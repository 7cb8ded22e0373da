namespace Ashmere.UX.Popup;

/// <summary>What the player has bought and not collected yet.</summary>
public sealed class IAPRewardsProvider(CommandPipeline pipeline, PlayerModel playerModel, PlayerInfoController? playerInfoController) : IRewardProvider
{
    private GachaModel? _shown;

    public int GetGachaCount() => playerModel.UncollectedIAPs.Count;

    public GachaModel PeekNextGacha() => _shown = playerModel.UncollectedIAPs[0];

    public void ClaimNextGacha()
    {
        PlayerModelClientHelpers.CollectReward(playerModel, pipeline, _shown);
        playerInfoController?.UpdatePlayerLevelXpCountryAndTopCards();
    }

    public bool IsIAPProvider() => true;
}
