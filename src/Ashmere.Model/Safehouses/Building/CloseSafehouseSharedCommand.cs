namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>
/// A safehouse closes: it thanks those who came since it last grew, and tells its founder. It stays in the region, unseen, in
/// case that a clock was ahead.
/// </summary>
public sealed class CloseSafehouseSharedCommand : SharedCommand
{
    public string SafehouseId = null!;
    public int Level;

    /// <summary>That of the level.</summary>
    public SafehouseUpgrade Definition = null!;

    public long Time;

    /// <summary>The sender's.</summary>
    public Guid InboxId;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<SharedRegionModel>(nameof(CloseSafehouseSharedCommand)) is not { } region
            || region.Safehouses.Find(safehouse => safehouse.Id == SafehouseId) is not { EvacuationStartedTime: > 0 } safehouse
            || safehouse.Level != Level
            || safehouse.EvacuationStartedTime + Definition.EvacuationMinutes * TimeSpan.MillisecondsPerMinute is var end && (end >= Time || safehouse.IsClosed(Time)))
            return;
        safehouse.ClosedTime = end;
        if (Guid.TryParse(safehouse.OwnerId, out var founderId) && safehouse.GetContributor(founderId) == null)
            safehouse.Contributors.Add(new SafehouseModel.SafehouseContributor
            {
                PlayerId = founderId,
                // Older houses don't know it.
                InboxId = founderId == context.SenderId ? InboxId : safehouse.OwnerInboxId,
            });
        context.SendTrustedCommand(
            new GiveInboxRewardsCommand
            {
                Safehouse = safehouse, CurrentSafehouseDefinition = Definition, SafehouseRegionId = context.SharedModelId, ClosingTime = end,
            },
            false);
        safehouse.MarkThanked();
    }
}
