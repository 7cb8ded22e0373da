using Ashmere.Map.Data;

namespace Ashmere.Map.Features;

/// <summary>Where the streets, houses and waters of the map come from.</summary>
public interface IFeatureSource
{
    /// <summary>The zoom level of the tiles that a source is asked for.</summary>
    const int Zoom = 16;

    bool Covers(MapTile tile);

    /// <summary>Everything whose middle lies in the tile, or the part of it that does. Called on worker threads.</summary>
    IReadOnlyList<FeatureRecord> Load(MapTile tile);
}
