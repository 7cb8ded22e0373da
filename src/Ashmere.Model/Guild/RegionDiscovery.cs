namespace Ashmere.Model;

using Vexo.Sdk;

/// <summary>Where the shared model of a map region is found.</summary>
public sealed class RegionDiscovery : IDiscoverable
{
    public string? MapRegionId;
    public Guid SafeHouseBrokerId;
}
