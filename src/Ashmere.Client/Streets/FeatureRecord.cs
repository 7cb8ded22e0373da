namespace Ashmere.Map.Features;

/// <summary>
/// One thing on the map in plain numbers, as a source delivers it. Points are <see cref="Mercator"/> units east and north
/// of the south-west corner of the tile that holds the record.
/// </summary>
public sealed class FeatureRecord
{
    public required string PlaceId { get; init; }
    public required FeatureKind Kind { get; init; }

    /// <summary>A <see cref="StructureUsage"/>, <see cref="RegionUsage"/> or <see cref="SegmentUsage"/>, by kind.</summary>
    public byte Usage { get; init; }

    public string Name { get; init; } = "";

    /// <summary>A line, or the rings of an area one after another, each without a repeated last point.</summary>
    public required Vector2[] Points { get; init; }

    /// <summary>Where each ring after the first begins. The first ring is the outline, the others are holes.</summary>
    public int[] RingStarts { get; init; } = [];

    /// <summary>Metres above the ground.</summary>
    public float MinHeight { get; init; }
    public float Height { get; init; }

    /// <summary>For water that is a line, in metres; 0 leaves it to the style.</summary>
    public float Width { get; init; }

    /// <summary>Of a house that isn't equally high everywhere: what stands in place of its outline.</summary>
    public FeatureRecord[] Parts { get; init; } = [];

    /// <summary>Plants may grow there.</summary>
    public bool IsGreen => Kind == FeatureKind.Region && Usage != (byte)RegionUsage.Paved;

    public int RingCount => RingStarts.Length + 1;

    public (Vector2 Low, Vector2 High) Box()
    {
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var point in Points)
            (low, high) = (Vector2.Min(low, point), Vector2.Max(high, point));
        return (low, high);
    }

    public ReadOnlySpan<Vector2> Ring(int ring)
    {
        var start = ring == 0 ? 0 : RingStarts[ring - 1];
        var end = ring < RingStarts.Length ? RingStarts[ring] : Points.Length;
        return Points.AsSpan(start, end - start);
    }

    /// <summary>Whether a place lies in the area, or that near to its edge or the line.</summary>
    public bool Reaches(Vector2 place, float radius)
    {
        bool line = Kind is FeatureKind.Segment or FeatureKind.LineWater, inside = false;
        for (var ring = 0; ring < RingCount; ring++)
        {
            var points = Ring(ring);
            for (var i = line ? 1 : 0; i < points.Length; i++)
            {
                Vector2 a = points[i == 0 ? ^1 : i - 1], b = points[i];
                if (Collisions2D.LineCircle(a.X, a.Y, b.X, b.Y, place.X, place.Y, radius))
                    return true;
                if (a.Y > place.Y != b.Y > place.Y && place.X < a.X + (place.Y - a.Y) * (b.X - a.X) / (b.Y - a.Y))
                    inside = !inside;
            }
        }

        return inside && !line;
    }
}
