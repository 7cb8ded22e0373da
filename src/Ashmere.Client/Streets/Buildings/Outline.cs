namespace Ashmere.Map.Features;

/// <summary>Measures the outlines of houses for their roofs.</summary>
internal static class Outline
{
    /// <summary>The rectangle around it along its longest side: the direction of its length, and half its length and width.</summary>
    public static (Vector2 Middle, Vector2 Along, Vector2 Half) Box(ReadOnlySpan<Vector2> outline)
    {
        var along = Vector2.UnitX;
        float longest = 0;
        for (var i = 0; i < outline.Length; i++)
        {
            var side = outline[(i + 1) % outline.Length] - outline[i];
            if (side.LengthSquared() > longest)
                (longest, along) = (side.LengthSquared(), side);
        }

        along = Vector2.Normalize(along);
        var across = new Vector2(-along.Y, along.X);
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var point in outline)
        {
            Vector2 p = new(Vector2.Dot(point, along), Vector2.Dot(point, across));
            (low, high) = (Vector2.Min(low, p), Vector2.Max(high, p));
        }

        Vector2 center = (low + high) / 2, half = (high - low) / 2, middle = along * center.X + across * center.Y;
        return half.X >= half.Y ? (middle, along, half) : (middle, across, new Vector2(half.Y, half.X));
    }

    /// <summary>Counter-clockwise, and without corners that hardly bend.</summary>
    public static Vector2[] Simplify(Vector2[] outline)
    {
        List<Vector2> points = [.. outline];
        if (Triangulator.SignedArea(outline) < 0)
            points.Reverse();
        for (var i = points.Count - 1; i >= 0 && points.Count > 3; i--)
        {
            Vector2 before = points[i] - points[(i + points.Count - 1) % points.Count], after = points[(i + 1) % points.Count] - points[i];
            if (before.Length() < 0.3f || MathF.Abs(before.X * after.Y - before.Y * after.X) < 0.06f * before.Length() * after.Length())
                points.RemoveAt(i);
        }

        return [.. points];
    }

    /// <summary>A simplified outline with all sides moved inwards; null where it is too narrow for that.</summary>
    public static Vector2[]? Shrink(Vector2[] outline, float by)
    {
        var count = outline.Length;
        var inner = new Vector2[count];
        for (var i = 0; i < count; i++)
        {
            Vector2 before = Vector2.Normalize(outline[i] - outline[(i + count - 1) % count]), after = Vector2.Normalize(outline[(i + 1) % count] - outline[i]);
            var inwards = new Vector2(-before.Y, before.X) + new Vector2(-after.Y, after.X);
            var length = inwards.LengthSquared() / 2;
            if (length < 0.25f)
                return null;
            inner[i] = outline[i] + inwards / length * by;
        }

        for (var i = 0; i < count; i++)
        {
            var next = (i + 1) % count;
            if (Vector2.Dot(inner[next] - inner[i], outline[next] - outline[i]) <= 0.1f)
                return null;
        }

        return inner;
    }
}
