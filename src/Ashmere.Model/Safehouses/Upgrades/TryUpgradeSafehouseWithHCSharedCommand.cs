namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Raises a safehouse for gems, unless somebody else was faster.</summary>
public sealed class TryUpgradeSafehouseWithHCSharedCommand : SharedCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid RegionId;
    public string SafehouseId = null!;
    public int TargetLevel;

    /// <summary>What the player saw. The price is that of the region's safehouse, which may have got survivors since.</summary>
    public int UpgradeCost;

    public SafehouseUpgrade? NextSafehouseDefinition;
    public SafehouseUpgrade? CurrentSafehouseDefinition;
    public List<PlayerInbox> Contributors = [];
    public Guid UpgradedPlayerId;
    public long Time;

    public override void Execute(SharedCommandContext context)
    {
        if (NextSafehouseDefinition == null || CurrentSafehouseDefinition == null)
            return;
        if (context.GetModel<SharedRegionModel>("UpgradeSafehouseSharedCommand")?.Safehouses.Find(safehouse => safehouse.Id == SafehouseId) is not { } safehouse)
            return;
        if (safehouse.Level >= TargetLevel)
        {
            context.VexoContext.LoggingService.Warn(() =>
                $"UpgradeSafehouseSharedCommand: Public id: {context.PublicId} Shared model id: {context.SharedModelId} "
                + $"Sender id: {context.SenderId} Upgrade to level {TargetLevel} failed, safehouse {SafehouseId} had "
                + "already been upgraded");
            return;
        }
        var cost = UpgradeSafehouseWithHCCommand.GetCost(CurrentSafehouseDefinition, safehouse);
        // Survivors only ever make it cheaper, so the sender has seen another house.
        if (cost > UpgradeCost || !safehouse.Upgrade(NextSafehouseDefinition, Time))
            return;

        context.SendTrustedCommand(
            new ConsumeSafehouseUpgradeHCCommand
            {
                Player = Player,
                UpgradeCost = cost,
                SafehouseTargetLevel = safehouse.Level,
                SafehouseItemId = safehouse.ItemId,
            },
            false);
        context.SendTrustedCommand(
            new GiveInboxRewardsCommand
            {
                Contributors = Contributors,
                Safehouse = safehouse,
                CurrentSafehouseDefinition = CurrentSafehouseDefinition,
                UpgradedPlayerId = UpgradedPlayerId,
                SafehouseRegionId = RegionId,
            },
            false);
    }
}
