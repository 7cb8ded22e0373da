using System.Numerics;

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

    /// <summary>For buildings: what rises from the ground. Other features have none.</summary>
    public IReadOnlyList<Extrusion> Extrusions => field ??= Kind == FeatureKind.ExtrudedStructure ? [new Extrusion(Shape)] : [];

    /// <summary>The place in its tile.</summary>
    internal int Index { get; }
}

/// <summary>A part of a building: its outline, drawn up from one height to another.</summary>
public sealed class Extrusion(FeatureRecord shape)
{
    public float MinZ => shape.MinHeight;
    public float MaxZ => shape.Height;

    /// <summary>The point that the vertices count from.</summary>
    public Vector2 Origin => Vector2.Zero;

    public Vector2[] Vertices => shape.Points;

    /// <summary>Where each ring but the last ends.</summary>
    public int[] RingEnds => shape.RingStarts;

    public bool IsEmpty => shape.Points.Length < 3;
}
