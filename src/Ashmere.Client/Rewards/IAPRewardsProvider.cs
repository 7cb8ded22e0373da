namespace Ashmere.UX.Popup;

/// <summary>What the player has bought and not collected yet.</summary>
public sealed class IAPRewardsProvider(CommandPipeline pipeline, PlayerModel playerModel, PlayerInfoController? playerInfoController) : IRewardProvider
{
    public int GetGachaCount() => playerModel.UncollectedIAPs.Count;

    public GachaModel PeekNextGacha() => playerModel.UncollectedIAPs[0];

    public void ClaimNextGacha()
    {
        pipeline.ExecuteCommand(new CollectRewardCommand(playerModel, 0, true));
        playerInfoController?.UpdatePlayerLevelXpCountryAndTopCards();
    }

    public bool IsIAPProvider() => true;
}
