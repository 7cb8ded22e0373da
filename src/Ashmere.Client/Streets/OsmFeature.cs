namespace Ashmere.Map.Features;

/// <summary>A way or area of an extract, in map units. The first ring is the outline or the line itself.</summary>
public sealed record OsmFeature(string Id, OsmKind Kind, List<List<(double X, double Y)>> Rings)
{
    /// <summary>Of a house that isn't equally high everywhere: all that stands of it.</summary>
    public IReadOnlyList<OsmFeature> Parts { get; init; } = [];
}

/// <summary>What the map makes of a way's tags.</summary>
public sealed record OsmKind(FeatureKind Kind, byte Usage = 0, string Name = "", float MinHeight = 0, float Height = 0, float Width = 0)
{
    /// <summary>Of a building, how high its storeys make it, whatever towers over them.</summary>
    public float Walls { get; init; }

    /// <summary>A wing or tower of a building. Without a height it is as high as the building.</summary>
    public bool IsPart { get; init; }

    public bool IsArea => Kind is FeatureKind.ExtrudedStructure or FeatureKind.Region or FeatureKind.AreaWater;
}
