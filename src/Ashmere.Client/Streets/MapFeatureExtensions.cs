namespace Ashmere.Map.Features;

public static class MapFeatureExtensions
{
    /// <summary>Whether a point of the world lies within the outline of a building at this place, or so near to it.</summary>
    public static bool IsInside(this MapFeature structure, Vector3 position, Vector3 worldPoint, float radius)
    {
        var point = new Vector2(worldPoint.X - position.X, worldPoint.Z - position.Z);
        for (var ring = 0; ring < structure.Shape.RingCount; ring++)
        {
            if (IsInside(structure.Shape.Ring(ring), point, radius))
                return true;
        }

        return false;
    }

    /// <summary>Each ring is judged alone: a yard belongs to its house.</summary>
    private static bool IsInside(ReadOnlySpan<Vector2> ring, Vector2 p, float radius)
    {
        var inside = false;
        for (var i = 0; i < ring.Length; i++)
        {
            Vector2 a = ring[i], b = ring[(i + 1) % ring.Length];
            if (Collisions2D.LineCircle(a.X, a.Y, b.X, b.Y, p.X, p.Y, radius))
                return true;
            if (a.Y > p.Y != b.Y > p.Y && p.X < a.X + (p.Y - a.Y) * (b.X - a.X) / (b.Y - a.Y))
                inside = !inside;
        }

        return inside;
    }
}
