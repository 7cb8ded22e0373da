namespace Ashmere.Model;

using System.Globalization;
using Vexo.Sdk;

/// <summary>What players built in one region of the map, for everybody who comes there.</summary>
public sealed class SharedRegionModel : SharedModel, IDiscoverableModel
{
    public List<SafehouseModel> Safehouses = [];
    public List<BaitModel> Baits = [];

    /// <summary>The token of the region's cell.</summary>
    public string Region = null!;

    public long RollingSafehouseId;
    public long RollingBaitId;

    /// <summary>Anybody may come by.</summary>
    public override bool Authorize(Guid playerId) => true;

    /// <summary>Clients know only the cell's token.</summary>
    public (string Id, IDiscoverable Record) Announce(Guid sharedModelId) =>
        (Region, new RegionDiscovery { MapRegionId = Region, SafeHouseBrokerId = sharedModelId });

    public bool IsPlayerNearbyRegion(Guid playerId) => true;

    /// <summary>An id that no safehouse of this region had before.</summary>
    public string GetNextSafehouseId() => (++RollingSafehouseId).ToString(CultureInfo.InvariantCulture);

    /// <summary>An id that no bait of this region had before.</summary>
    public string GetNextBaitId() => (++RollingBaitId).ToString(CultureInfo.InvariantCulture);
}
