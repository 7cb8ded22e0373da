namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Old regions may still hear of this command, which no longer does anything.</summary>
public sealed class UpgradeSafehouseSharedCommand : SharedCommand
{
    public Guid RegionId;
    public string? SafehouseId;
    public SafehouseUpgrade? NextSafehouseDefinition;
    public SafehouseUpgrade? CurrentSafehouseDefinition;
    public List<PlayerInbox> Contributors = [];
    public Guid UpgradedPlayerId;
    public long Time;
    public int TargetLevel;

    public override void Execute(SharedCommandContext context) { }
}
