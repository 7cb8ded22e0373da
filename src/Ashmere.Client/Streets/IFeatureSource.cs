namespace Ashmere.Map.Features;

using Ashmere.Map.Data;

/// <summary>Where the streets, houses and waters of the map come from.</summary>
public interface IFeatureSource
{
    /// <summary>The zoom level of the tiles that a source is asked for.</summary>
    const int Zoom = 16;

    /// <summary>Whether it knows the whole tile, and no other source is needed.</summary>
    bool Covers(MapTile tile);

    /// <summary>Whether it knows what is at a place, given in <see cref="Mercator"/> units. There no other source may add anything.</summary>
    bool Knows(double x, double y) => Covers(Mercator.TileAt(x, y, Zoom));

    /// <summary>Whether its waters reach a place that it doesn't know. There other sources may add nothing but water.</summary>
    bool Floods(double x, double y) => false;

    /// <summary>Everything whose middle lies in the tile, or the part of it that does. Called on worker threads.</summary>
    IReadOnlyList<FeatureRecord> Load(MapTile tile);
}
