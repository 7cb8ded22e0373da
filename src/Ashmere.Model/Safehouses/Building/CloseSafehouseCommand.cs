namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>A safehouse's time is over. Whoever notices it first has the region close it.</summary>
public sealed class CloseSafehouseCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid RegionId;
    public string SafehouseId = null!;
    public int Level;

    public CloseSafehouseCommand() { }

    public CloseSafehouseCommand(PlayerModel player, Guid regionId, SafehouseModel safehouse)
    {
        Player = new ModelRef<PlayerModel>(player);
        RegionId = regionId;
        SafehouseId = safehouse.Id!;
        Level = safehouse.Level;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var ged = context.GetGed();
        if (SocialHelpers.AreSharedRegionsEnabled(Player.Ref, ged) && LeaveRescueesCommand.FindDefinition(ged, Level) is { } definition)
            context.PublishCommand(RegionId, new CloseSafehouseSharedCommand
            {
                SafehouseId = SafehouseId, Level = Level, Definition = definition, Time = context.Time, InboxId = Player.Ref.InboxId,
            });
    }
}
