namespace Korvane.Engine;

using System.Numerics;
using System.Runtime.CompilerServices;

/// <summary>
/// Turns outlines into distance fields: each texel tells how far the nearest edge is, so that a shape stays sharp at
/// any size and can bear an outline. The distances are exact, measured against the lines themselves.
/// </summary>
public static class DistanceField
{
    /// <summary>How many texels the field reaches to either side of the edge.</summary>
    public const int Reach = 16;

    /// <summary>The union of the outlines, each placed in texels (y up), as bytes from the top row down.</summary>
    [MethodImpl(Compile.AtOnce)]
    public static void Draw(IReadOnlyList<Outline> outlines, in Matrix3x2 toTexels, int width, int height, Span<byte> field, float bolder = 0)
    {
        var union = new float[width * height];
        Array.Fill(union, float.MinValue);
        var distances = new float[width * height];
        foreach (var outline in outlines)
        {
            var pen = outline.Pen * MathF.Sqrt(MathF.Abs(toTexels.GetDeterminant())) / 2;
            var lines = Lines(outline, toTexels);
            // What is inside is told by the whole contours: they are closed, and pieces of them need not be.
            var edges = pen == 0 && !outline.EvenOdd ? Silhouette(lines) : lines;

            var reach = Reach + pen;
            Array.Fill(distances, reach * reach);
            foreach ((var a, var b) in edges)
                Measure(a, b, reach, width, height, distances);

            if (pen > 0)
            {
                for (var i = 0; i < union.Length; i++)
                    union[i] = MathF.Max(union[i], pen - MathF.Sqrt(distances[i]));
            }
            else
            {
                Join(lines, outline.EvenOdd, width, height, distances, union);
            }
        }

        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
                field[(height - 1 - y) * width + x] = (byte)(Math.Clamp(0.5f + (union[y * width + x] + bolder) / (2 * Reach), 0, 1) * 255 + 0.5f);
        }
    }

    private static List<(Vector2 A, Vector2 B)> Lines(Outline outline, in Matrix3x2 toTexels)
    {
        var lines = new List<(Vector2, Vector2)>();
        foreach (var contour in outline.Contours)
        {
            Vector2 first = Vector2.Transform(contour[0], toTexels), last = first;
            for (var i = 1; i < contour.Count; i++)
            {
                var next = Vector2.Transform(contour[i], toTexels);
                if (next != last)
                    lines.Add((last, next));
                last = next;
            }

            if (outline.Pen == 0 && last != first)
                lines.Add((last, first));
            else if (contour.Count == 1)
                lines.Add((first, first));
        }

        return lines;
    }

    /// <summary>Leaves out what lies inside the shape where its contours overlap, as they do in many fonts.</summary>
    [MethodImpl(Compile.AtOnce)]
    private static List<(Vector2 A, Vector2 B)> Silhouette(List<(Vector2 A, Vector2 B)> lines)
    {
        var silhouette = new List<(Vector2, Vector2)>(lines.Count);
        var cuts = new List<float>();
        foreach ((var a, var b) in lines)
        {
            cuts.Clear();
            cuts.Add(0);
            var along = b - a;
            foreach ((var c, var d) in lines)
            {
                var other = d - c;
                var cross = Cross(along, other);
                if (cross == 0)
                    continue;
                float t = Cross(c - a, other) / cross, u = Cross(c - a, along) / cross;
                if (t is > 0 and < 1 && u is >= 0 and <= 1)
                    cuts.Add(t);
            }

            cuts.Add(1);
            cuts.Sort();
            var aside = Vector2.Normalize(new Vector2(-along.Y, along.X)) * 0.02f;
            for (var i = 1; i < cuts.Count; i++)
            {
                var middle = a + along * ((cuts[i - 1] + cuts[i]) / 2);
                if (cuts[i] > cuts[i - 1] && (Turns(lines, middle + aside) == 0 || Turns(lines, middle - aside) == 0))
                    silhouette.Add((a + along * cuts[i - 1], a + along * cuts[i]));
            }
        }

        return silhouette;
    }

    /// <summary>How many times the contours go round the point.</summary>
    [MethodImpl(Compile.AtOnce)]
    private static int Turns(List<(Vector2 A, Vector2 B)> lines, Vector2 point)
    {
        var turns = 0;
        foreach ((var a, var b) in lines)
        {
            if (a.Y <= point.Y == b.Y <= point.Y)
                continue;
            var x = a.X + (point.Y - a.Y) / (b.Y - a.Y) * (b.X - a.X);
            if (x > point.X)
                turns += b.Y > a.Y ? 1 : -1;
        }

        return turns;
    }

    /// <summary>Lowers the squared distances around one line.</summary>
    [MethodImpl(Compile.AtOnce)]
    private static void Measure(Vector2 a, Vector2 b, float reach, int width, int height, float[] distances)
    {
        var along = b - a;
        var scale = along == Vector2.Zero ? 0 : 1 / along.LengthSquared();
        int left = Math.Max(0, (int)(MathF.Min(a.X, b.X) - reach)), right = Math.Min(width - 1, (int)(MathF.Max(a.X, b.X) + reach));
        int low = Math.Max(0, (int)(MathF.Min(a.Y, b.Y) - reach)), high = Math.Min(height - 1, (int)(MathF.Max(a.Y, b.Y) + reach));
        // Several texels at once: screens that show new letters wait for this. A field is wider than that.
        var lanes = Vector<float>.Count;
        for (var y = low; y <= high; y++)
        {
            var up = y + 0.5f - a.Y;
            var row = distances.AsSpan(y * width, width);
            for (var x = left; x <= right; x += lanes)
            {
                var first = Math.Min(x, width - lanes);
                var across = Vector<float>.Indices + new Vector<float>(first + 0.5f - a.X);
                var t = Vector.Clamp((across * along.X + new Vector<float>(up * along.Y)) * scale, Vector<float>.Zero, Vector<float>.One);
                Vector<float> aside = across - t * along.X, above = new Vector<float>(up) - t * along.Y;
                var nearest = row[first..];
                Vector.Min(new Vector<float>(nearest), aside * aside + above * above).CopyTo(nearest);
            }
        }
    }

    /// <summary>Adds a filled shape to the union: distances count as positive inside it.</summary>
    [MethodImpl(Compile.AtOnce)]
    private static void Join(List<(Vector2 A, Vector2 B)> lines, bool evenOdd, int width, int height, float[] distances, float[] union)
    {
        var crossings = new List<(float X, int Turn)>();
        for (var y = 0; y < height; y++)
        {
            crossings.Clear();
            var level = y + 0.5f;
            foreach ((var a, var b) in lines)
            {
                if (a.Y <= level != b.Y <= level)
                    crossings.Add((a.X + (level - a.Y) / (b.Y - a.Y) * (b.X - a.X), b.Y > a.Y ? 1 : -1));
            }

            crossings.Sort();
            int next = 0, turns = 0;
            for (var x = 0; x < width; x++)
            {
                while (next < crossings.Count && crossings[next].X <= x + 0.5f)
                    turns += crossings[next++].Turn;
                // In an even-odd shape each crossing counts, whichever way the line runs.
                var inside = evenOdd ? (next & 1) == 1 : turns != 0;
                var distance = MathF.Sqrt(distances[y * width + x]);
                ref var joined = ref union[y * width + x];
                joined = MathF.Max(joined, inside ? distance : -distance);
            }
        }
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
