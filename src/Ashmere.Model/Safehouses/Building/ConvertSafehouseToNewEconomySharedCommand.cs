namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ConvertSafehouseToNewEconomySharedCommand : SharedCommand
{
    public string SafehouseId = null!;
    public long Time;

    public override void Execute(SharedCommandContext context)
    {
        var safehouse = ((SharedRegionModel)context.SharedModel).Safehouses.Single(safehouse => safehouse.Id == SafehouseId);

        // Everybody who comes by may send this. Only the first counts.
        if (safehouse.EvacuationStartedTime < 1)
            safehouse.EvacuationStartedTime = Time;
    }
}
