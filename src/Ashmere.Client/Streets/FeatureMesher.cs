namespace Ashmere.Map.Features;

/// <summary>
/// Builds what lies flat on the ground. Points come in metres east and north of the feature's own origin. Runs on worker threads.
/// </summary>
public static class FeatureMesher
{
    private static readonly uint s_white = Color.White.Packed;

    public static MeshVertex[] Area(FeatureRecord record)
    {
        var triangles = new List<Vector2>();
        Triangulator.Fill(record, triangles);
        var mesh = new List<MeshVertex>(triangles.Count);
        AddFlat(mesh, triangles, 0, s_white);
        return [.. mesh];
    }

    /// <summary>
    /// A flat band with round ends, so that streets join cleanly whatever their angle. The ends go <paramref name="beyond"/>
    /// the line at most: a wide street that ends at a narrow one mustn't stick out on its far side.
    /// </summary>
    public static MeshVertex[] Band(ReadOnlySpan<Vector2> line, float width, Color? color = null, float beyond = float.MaxValue)
    {
        var mesh = new List<MeshVertex>();
        AddBand(mesh, line, width, (color ?? Color.White).Packed, beyond);
        return [.. mesh];
    }

    /// <summary>Counter-clockwise triangles on the map are clockwise ones for the eye above them in a left-handed world.</summary>
    private static void AddFlat(List<MeshVertex> mesh, List<Vector2> triangles, float level, uint color)
    {
        for (var i = 0; i + 2 < triangles.Count; i += 3)
        {
            Add(mesh, new(triangles[i].X, level, triangles[i].Y), new(triangles[i + 2].X, level, triangles[i + 2].Y),
                new(triangles[i + 1].X, level, triangles[i + 1].Y), Vector3.UnitY, color);
        }
    }

    private static void AddBand(List<MeshVertex> mesh, ReadOnlySpan<Vector2> line, float width, uint color, float beyond)
    {
        var half = width / 2;
        var flat = new List<Vector2>();
        Vector2 lastLeft = default, lastRight = default;
        for (var i = 0; i < line.Length; i++)
        {
            Vector2 before = Direction(line, i - 1), after = Direction(line, i);
            var side = Vector2.Normalize(before + after == default ? after : before + after);
            // The corner of a bend lies farther out than half the width, but never endlessly far.
            var reach = half / MathF.Max(Vector2.Dot(side, after), 0.5f);
            var across = new Vector2(-side.Y, side.X) * reach;
            Vector2 left = line[i] + across, right = line[i] - across;
            if (i > 0)
                flat.AddRange([lastRight, right, left, lastRight, left, lastLeft]);
            (lastLeft, lastRight) = (left, right);
        }

        beyond = MathF.Min(beyond, half);
        AddEnd(flat, line[0], -Direction(line, 0), half, beyond);
        AddEnd(flat, line[^1], Direction(line, line.Length - 2), half, beyond);
        AddFlat(mesh, flat, 0, color);

        static Vector2 Direction(ReadOnlySpan<Vector2> line, int piece)
        {
            piece = Math.Clamp(piece, 0, line.Length - 2);
            var way = line[piece + 1] - line[piece];
            return way.LengthSquared() < 1e-10f ? Vector2.UnitX : Vector2.Normalize(way);
        }
    }

    private static void AddEnd(List<Vector2> flat, Vector2 end, Vector2 outwards, float half, float beyond)
    {
        const int pieces = 4;
        var right = new Vector2(outwards.Y, -outwards.X);
        var last = end + right * half;
        for (var i = 1; i <= pieces; i++)
        {
            var angle = MathF.PI * i / pieces;
            var next = end + right * MathF.Cos(angle) * half + outwards * MathF.Sin(angle) * beyond;
            flat.AddRange([end, last, next]);
            last = next;
        }
    }

    private static void Add(List<MeshVertex> mesh, Vector3 a, Vector3 b, Vector3 c, Vector3 normal, uint color)
    {
        mesh.Add(new MeshVertex { Position = a, Normal = normal, Color = color });
        mesh.Add(new MeshVertex { Position = b, Normal = normal, Color = color });
        mesh.Add(new MeshVertex { Position = c, Normal = normal, Color = color });
    }
}
