namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Tells the backend that another broker serves a region than the one it named.</summary>
public sealed class UpdateRegionDiscoveryCommand : ModelCommand, IReadOnlyModelCommand
{
    public string MapRegionId = null!;
    public Guid BrokerId;

    public override void Execute(ModelCommandContext context) { }
}
