using System.Numerics;
using Korvane.Engine;
using Korvane.Sdk.Math;

namespace Ashmere.Map.Features;

/// <summary>
/// Builds the shape of a feature. Points come in metres east and north of the feature's own origin. Runs on worker threads.
/// </summary>
public static class FeatureMesher
{
    private static readonly uint s_white = Color.White.Packed;

    // Relative to the colour of the roofs, which the material holds: the time of day changes that alone.
    private static readonly Color s_wall = new(0.95f, 0.92f, 0.87f), s_shadedWall = new(0.75f, 0.7f, 0.62f), s_shadedRoof = new(0.83f, 0.8f, 0.74f);
    private static readonly Color s_emberWall = new(0.84f, 0.5f, 0.41f), s_mereWall = new(0.46f, 0.66f, 0.66f);
    private static readonly Color s_emberRoof = new(0.83f, 0.46f, 0.36f), s_mereRoof = new(0.4f, 0.65f, 0.66f);

    public static MeshVertex[] Building(FeatureRecord record, ExtrudedStructureStyle style)
    {
        float low = style.ApplyFixedHeight ? 0 : record.MinHeight;
        float high = style.ApplyFixedHeight ? style.FixedHeight : MathF.Max(record.Height, style.ExtrudedBuildingFootprintHeight);
        uint seed = (uint)record.PlaceId.GetFnv1aHashCode();
        (Color wall, Color roof) = BuildingColors(seed);
        var mesh = new List<MeshVertex>();
        foreach ((Vector2 a, Vector2 b) in Walls(record))
            AddWall(mesh, a, b, low, high, wall.Packed);

        var top = new List<Vector2>();
        Triangulator.Fill(record, top);
        AddFlat(mesh, top, high, roof.Packed);
        if (high > 6 && seed % 10 < 6 && record.RingCount == 1)
            AddRoofHouse(mesh, record.Points, high, wall.Packed, roof.Packed);
        return [.. mesh];
    }

    /// <summary>Rows of windows on about half of the walls, to be lit at night.</summary>
    public static MeshVertex[] Windows(FeatureRecord record, ExtrudedStructureStyle style)
    {
        const float height = 0.9f, shortest = 5, longest = 9, away = 0.06f;
        float high = style.ApplyFixedHeight ? style.FixedHeight : MathF.Max(record.Height, style.ExtrudedBuildingFootprintHeight);
        float low = float.Lerp(record.MinHeight, high, 0.5f);
        uint seed = (uint)record.PlaceId.GetFnv1aHashCode();
        var mesh = new List<MeshVertex>();
        foreach ((Vector2 a, Vector2 b) in Walls(record))
        {
            seed = seed * 1664525 + 1013904223;
            float length = Vector2.Distance(a, b);
            if (length < shortest || seed >> 31 != 0)
                continue;
            Vector2 along = (b - a) / length, middle = (a + b) / 2 + new Vector2(along.Y, -along.X) * away;
            Vector2 half = along * MathF.Min(length, longest) * 0.25f;
            AddWall(mesh, middle - half, middle + half, low, low + height, s_white);
        }

        return [.. mesh];
    }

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

    /// <summary>Each wall with its outside on the right of the way from a to b.</summary>
    private static IEnumerable<(Vector2 A, Vector2 B)> Walls(FeatureRecord record)
    {
        for (int ring = 0; ring < record.RingCount; ring++)
        {
            Vector2[] points = record.Ring(ring).ToArray();
            // Outlines keep the house on their left, holes the yard.
            bool turned = Triangulator.SignedArea(points) > 0 != (ring == 0);
            for (int i = 0; i < points.Length; i++)
            {
                Vector2 a = points[i], b = points[(i + 1) % points.Length];
                yield return turned ? (b, a) : (a, b);
            }
        }
    }

    private static (Color Wall, Color Roof) BuildingColors(uint seed)
    {
        float share = (seed >> 8) % 256 / 255f;
        if (seed % 6 == 0)
            return seed % 12 == 0 ? (s_emberWall, s_emberRoof) : (s_mereWall, s_mereRoof);
        return (Color.Lerp(s_wall, s_shadedWall, share * 0.5f), Color.Lerp(Color.White, s_shadedRoof, share * 0.8f));
    }

    private static void AddRoofHouse(List<MeshVertex> mesh, Vector2[] outline, float level, uint wall, uint roof)
    {
        // In the middle of the outline's first two sides, if that lies on the roof.
        if (outline.Length != 4)
            return;
        Vector2 side = (outline[1] - outline[0]) * 0.17f, depth = (outline[3] - outline[0]) * 0.15f;
        Vector2 middle = (outline[0] + outline[1] + outline[2] + outline[3]) / 4 + side * 0.4f;
        Vector2[] corners = [middle - side - depth, middle + side - depth, middle + side + depth, middle - side + depth];
        if (Triangulator.SignedArea(corners) < 0)
            Array.Reverse(corners);
        for (int i = 0; i < 4; i++)
            AddWall(mesh, corners[i], corners[(i + 1) % 4], level, level + 1.2f, wall);
        AddFlat(mesh, [corners[0], corners[1], corners[2], corners[0], corners[2], corners[3]], level + 1.2f, roof);
    }

    private static void AddWall(List<MeshVertex> mesh, Vector2 a, Vector2 b, float low, float high, uint color)
    {
        Vector2 way = b - a;
        if (way.LengthSquared() < 1e-4f)
            return;
        var normal = Vector3.Normalize(new Vector3(way.Y, 0, -way.X));
        Vector3 lowA = new(a.X, low, a.Y), highA = new(a.X, high, a.Y), lowB = new(b.X, low, b.Y), highB = new(b.X, high, b.Y);
        Add(mesh, lowA, highA, highB, normal, color);
        Add(mesh, lowA, highB, lowB, normal, color);
    }

    /// <summary>Counter-clockwise triangles on the map are clockwise ones for the eye above them in a left-handed world.</summary>
    private static void AddFlat(List<MeshVertex> mesh, List<Vector2> triangles, float level, uint color)
    {
        for (int i = 0; i + 2 < triangles.Count; i += 3)
        {
            Add(mesh, new(triangles[i].X, level, triangles[i].Y), new(triangles[i + 2].X, level, triangles[i + 2].Y),
                new(triangles[i + 1].X, level, triangles[i + 1].Y), Vector3.UnitY, color);
        }
    }

    private static void AddBand(List<MeshVertex> mesh, ReadOnlySpan<Vector2> line, float width, uint color, float beyond)
    {
        float half = width / 2;
        var flat = new List<Vector2>();
        Vector2 lastLeft = default, lastRight = default;
        for (int i = 0; i < line.Length; i++)
        {
            Vector2 before = Direction(line, i - 1), after = Direction(line, i);
            Vector2 side = Vector2.Normalize(before + after == default ? after : before + after);
            // The corner of a bend lies farther out than half the width, but never endlessly far.
            float reach = half / MathF.Max(Vector2.Dot(side, after), 0.5f);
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
            Vector2 way = line[piece + 1] - line[piece];
            return way.LengthSquared() < 1e-10f ? Vector2.UnitX : Vector2.Normalize(way);
        }
    }

    private static void AddEnd(List<Vector2> flat, Vector2 end, Vector2 outwards, float half, float beyond)
    {
        const int pieces = 4;
        var right = new Vector2(outwards.Y, -outwards.X);
        Vector2 last = end + right * half;
        for (int i = 1; i <= pieces; i++)
        {
            float angle = MathF.PI * i / pieces;
            Vector2 next = end + right * MathF.Cos(angle) * half + outwards * MathF.Sin(angle) * beyond;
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
