namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>What the backend makes of an <see cref="UpdateRegionDiscoveryCommand"/>; models stay as they are.</summary>
public sealed class UpdateRegionDiscoverySharedCommand : ISharedCommand
{
    public string MapRegionId = null!;
    public Guid BrokerId;

    public void Execute(SharedCommandContext context) { }
}
