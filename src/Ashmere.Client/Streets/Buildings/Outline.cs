/*
 * Measures outlines and reshapes them for roofs. Box finds the turned rectangle that the other
 * measurements start from; Stretch lays trial lines through it and uses Crossings to keep only
 * what lies inside the area. Simplify and Shrink work as a pair: Shrink takes the left of every
 * side as inside and needs neighbouring corners to differ, so an outline has to go through
 * Simplify first. All of them treat a ring as closed, with the last point joined to the first.
 */
namespace Ashmere.Map.Features;

/// <summary>Measures the outlines of houses and squares.</summary>
internal static class Outline
{
    /// <summary>The rectangle around it along its longest side: the direction of its length, and half its length and width.</summary>
    public static (Vector2 Middle, Vector2 Along, Vector2 Half) Box(ReadOnlySpan<Vector2> outline)
    {
        // Stays in use when all points coincide, so that there is something to normalize.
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
            // Measures each point in the turned frame, where the rectangle is upright; the middle
            // is turned back to the map below.
            Vector2 p = new(Vector2.Dot(point, along), Vector2.Dot(point, across));
            (low, high) = (Vector2.Min(low, p), Vector2.Max(high, p));
        }

        Vector2 center = (low + high) / 2, half = (high - low) / 2, middle = along * center.X + across * center.Y;
        // The longest side need not follow the longer extent: a length of 30 mapped as four pieces
        // of 7.5, with ends of 10, gives a half of (5, 15). Swapping both keeps Half.X at least as
        // large as Half.Y, which callers use as length and width.
        return half.X >= half.Y ? (middle, along, half) : (middle, across, new Vector2(half.Y, half.X));
    }

    /// <summary>A long way straight across an area. Most players look north, and like to read from west to east.</summary>
    public static (Vector2 From, Vector2 To) Stretch(FeatureRecord area)
    {
        // Ways within 45 degrees of the X axis count 1.3 times: 10 across scores 13 and beats 12
        // upwards. A later line must win by over 1%, so the order in which lines are tried settles
        // near ties.
        const float reading = 1.3f, clearlyLonger = 1.01f;
        (var middle, var side, var half) = Box(area.Ring(0));
        (Vector2 From, Vector2 To) best = (middle, middle);
        float longest = 0;
        foreach (var (way, depth) in (ReadOnlySpan<(Vector2, float)>)[(side, half.Y), (new(-side.Y, side.X), half.X)])
        {
            // Turned to run towards positive X, which also makes negative steps across lead below
            // the middle.
            var along = way.X < 0 ? -way : way;
            var across = new Vector2(-along.Y, along.X);
            // Names stand best a little below the middle.
            foreach (var line in (ReadOnlySpan<float>)[-0.5f, 0, 0.5f, -0.85f, 0.85f])
            {
                var start = middle + across * (line * depth);
                // Sorted crossings alternate between entering and leaving, so each pair is a
                // stretch inside: -10, -2, 3, 10 gives rooms of 8 and 7, with a yard or notch
                // between.
                foreach (var room in Crossings(area, start, along, across).Chunk(2))
                {
                    var length = (room[^1] - room[0]) * (along.X > MathF.Abs(along.Y) ? reading : 1);
                    if (length > longest * clearlyLonger)
                        (longest, best) = (length, (start + along * room[0], start + along * room[^1]));
                }
            }
        }

        // Still the middle twice if no line crossed the area.
        return best;
    }

    /// <summary>How far along a line it meets the edges of an area, in their order.</summary>
    private static List<float> Crossings(FeatureRecord area, Vector2 start, Vector2 along, Vector2 across)
    {
        var crossings = new List<float>();
        for (var ring = 0; ring < area.RingCount; ring++)
        {
            var points = area.Ring(ring);
            for (var i = 0; i < points.Length; i++)
            {
                Vector2 a = points[i] - start, b = points[(i + 1) % points.Length] - start;
                float sideA = Vector2.Dot(a, across), sideB = Vector2.Dot(b, across);
                // A corner exactly on the line counts as below it. A ring is thus crossed an even
                // number of times, as the pairing in Stretch needs, and the divisor is never 0.
                // With sides 3 and -1 the crossing lies at 0.75 of the way.
                if (sideA > 0 != sideB > 0)
                    crossings.Add(Vector2.Dot(Vector2.Lerp(a, b, sideA / (sideA - sideB)), along));
            }
        }

        crossings.Sort();
        return crossings;
    }

    /// <summary>Counter-clockwise, and without corners that hardly bend.</summary>
    public static Vector2[] Simplify(Vector2[] outline)
    {
        List<Vector2> points = [.. outline];
        if (Triangulator.SignedArea(outline) < 0)
            points.Reverse();
        // Runs backwards so that a removal doesn't shift corners still to be visited, and stops at
        // a triangle. Each corner is judged against the neighbours left by then.
        for (var i = points.Count - 1; i >= 0 && points.Count > 3; i--)
        {
            Vector2 before = points[i] - points[(i + points.Count - 1) % points.Count], after = points[(i + 1) % points.Count] - points[i];
            // The cross product over both lengths is the sine of the bend, so bends under about
            // 3.4 degrees go, as do corners closer than 0.3 to the one before.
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
            // Equals 1 plus the cosine of the bend. Dividing by it moves both sides by exactly the
            // distance: a square's corner has normals (1, 0) and (0, 1), length 1, and moves by
            // (2, 2) for 2. Below 0.25, a bend beyond about 139 degrees, the corner would shoot
            // too far.
            var length = inwards.LengthSquared() / 2;
            if (length < 0.25f)
                return null;
            inner[i] = outline[i] + inwards / length * by;
        }

        for (var i = 0; i < count; i++)
        {
            var next = (i + 1) % count;
            // A side that vanished or turned round means the outline was too narrow: a side of 4
            // between right angles, shrunk by 3, comes out as -2.
            if (Vector2.Dot(inner[next] - inner[i], outline[next] - outline[i]) <= 0.1f)
                return null;
        }

        // Corner i belongs to corner i of the outline; Roof joins the two by index.
        return inner;
    }
}
