using Ashmere.Model.Map;

namespace Ashmere.Map.Data;

public static class MapDataProvider
{
    /// <summary>The regions of the map, kept until the game ends.</summary>
    public static Cache<List<Region>> PoiCache { get; } = new(new DefaultMissionTileDataProvider());
}
