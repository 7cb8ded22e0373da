namespace Ashmere.Map.Features;

/// <summary>A feature as the map knows it, with its points in metres east and north of its own scene object.</summary>
public sealed class MapFeature
{
    internal MapFeature(FeatureRecord shape, int index)
    {
        Shape = shape;
        Index = index;
    }

    /// <summary>The same outside place has the same id at every visit.</summary>
    public string PlaceId => Shape.PlaceId;

    public string Name => Shape.Name;
    public FeatureKind Kind => Shape.Kind;
    public byte Usage => Shape.Usage;
    public FeatureRecord Shape { get; }

    /// <summary>A park or forest, and no beach or lawn.</summary>
    public bool IsWooded => Kind == FeatureKind.Region && Usage is (byte)RegionUsage.Park or (byte)RegionUsage.Forest;

    /// <summary>Where trees have room, if it is wooded.</summary>
    public Vector2[] Groves { get; internal set; } = [];

    /// <summary>The place in its tile.</summary>
    internal int Index { get; }
}
