namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Starts the evacuation of a safehouse from before there were any.</summary>
public sealed class ConvertSafehouseToNewEconomyCommand : ModelCommand, IReadOnlyModelCommand
{
    public Guid RegionId;
    public SafehouseModel Safehouse = null!;

    public ConvertSafehouseToNewEconomyCommand() { }

    public ConvertSafehouseToNewEconomyCommand(Guid regionId, SafehouseModel safehouse)
    {
        RegionId = regionId;
        Safehouse = safehouse;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.RegisterAnalyzable(Safehouse, null);
        context.PublishCommand(
            RegionId,
            new ConvertSafehouseToNewEconomySharedCommand { SafehouseId = Safehouse.Id!, Time = context.Time });
    }
}
