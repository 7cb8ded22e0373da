namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Lets survivors into a safehouse, which rises to the next level when it has enough of them.</summary>
public sealed class LeaveRescueesSharedCommand : SharedCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid PlayerId;
    public Guid RegionId;
    public SafehouseUpgrade? NextSafehouseDefinition;
    public SafehouseUpgrade? CurrentSafehouseDefinition;
    public List<PlayerInbox> Contributors = [];
    public int RescueeAmount;
    public string SafehouseId = null!;
    public long CurrentTime;
    public int RescueeCapacity;
    public PlayerSafehouseContribution PlayerContribution = null!;

    /// <summary>The sender's.</summary>
    public Guid InboxId;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<SharedRegionModel>(nameof(LeaveRescueesSharedCommand)) is not { } region
            || region.Safehouses.Find(safehouse => safehouse.Id == SafehouseId) is not { } safehouse)
            return;
        safehouse.Contribute(context.SenderId, RescueeAmount, PlayerContribution, CurrentTime, RescueeCapacity);
        safehouse.GetContributor(context.SenderId)?.InboxId = InboxId;
        if (CurrentSafehouseDefinition != null
            && NextSafehouseDefinition != null
            && safehouse.RescueeCountAtCurrentLevel >= CurrentSafehouseDefinition.UpgradeCostRescuees
            && safehouse.Upgrade(NextSafehouseDefinition, CurrentTime))
            Reward(context, safehouse, CurrentSafehouseDefinition);
        foreach (var forgotten in Aside.FindForgotten(region.Safehouses, GetTimeout, CurrentTime))
            region.Safehouses.Remove(forgotten);
    }

    private static long GetTimeout(SafehouseModel safehouse) => safehouse.EvacuationStartedTime + SafehouseContributionsModel.DefaultTimeout;

    private void Reward(SharedCommandContext context, SafehouseModel safehouse, SafehouseUpgrade definition)
    {
        context.SendTrustedCommand(
            new GiveInboxRewardsCommand
            {
                Contributors = Contributors,
                Safehouse = safehouse,
                CurrentSafehouseDefinition = definition,
                UpgradedPlayerId = PlayerId,
                SafehouseRegionId = RegionId,
            },
            false);
        context.SendTrustedCommand(
            new SafehouseUpgradedTrustedCommand
            {
                Player = Player, TargetLevel = safehouse.Level, SafehouseItemId = safehouse.ItemId,
            },
            false);
    }
}
