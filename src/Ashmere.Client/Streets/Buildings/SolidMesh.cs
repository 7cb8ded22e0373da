namespace Ashmere.Map.Features;

/// <summary>Collects flat-shaded faces with colours of their own. For worker threads.</summary>
internal sealed class SolidMesh
{
    private readonly List<MeshVertex> _vertices = [];

    /// <summary>Corners clockwise as seen from outside.</summary>
    public void Face(Vector3 a, Vector3 b, Vector3 c, Color ink)
    {
        var normal = Vector3.Cross(b - a, c - a);
        if (normal.LengthSquared() < 1e-10f)
            return;
        normal = Vector3.Normalize(normal);
        var color = ink.Packed;
        _vertices.Add(new MeshVertex { Position = a, Normal = normal, Color = color });
        _vertices.Add(new MeshVertex { Position = b, Normal = normal, Color = color });
        _vertices.Add(new MeshVertex { Position = c, Normal = normal, Color = color });
    }

    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color ink)
    {
        Face(a, b, c, ink);
        Face(a, c, d, ink);
    }

    /// <summary>Upright, with its outside on the right of the way from a to b.</summary>
    public void Wall(Vector2 a, Vector2 b, float low, float high, Color ink) => Wall(a, b, low, high, high, ink);

    public void Wall(Vector2 a, Vector2 b, float low, float highA, float highB, Color ink) => Quad(At(a, low), At(a, highA), At(b, highB), At(b, low), ink);

    /// <summary>The triangles of <see cref="Triangulator"/>, seen from above.</summary>
    public void Level(List<Vector2> triangles, float height, Color ink)
    {
        for (var i = 0; i + 2 < triangles.Count; i += 3)
            Face(At(triangles[i], height), At(triangles[i + 2], height), At(triangles[i + 1], height), ink);
    }

    /// <summary>Four walls and a top. Half is half its length along the direction, and half its width.</summary>
    public void Box(Vector2 middle, Vector2 along, Vector2 half, float low, float high, Color walls, Color top)
    {
        Vector2 length = along * half.X, width = new Vector2(-along.Y, along.X) * half.Y;
        ReadOnlySpan<Vector2> corners = [middle - length - width, middle + length - width, middle + length + width, middle - length + width];
        for (var i = 0; i < 4; i++)
            Wall(corners[i], corners[(i + 1) % 4], low, high, walls);
        Quad(At(corners[0], high), At(corners[3], high), At(corners[2], high), At(corners[1], high), top);
    }

    /// <summary>Two slopes with a wall at either end, over a rectangle as in <see cref="Box"/>.</summary>
    public void Gable(Vector2 middle, Vector2 along, Vector2 half, float eaves, float top, Color wall, Color roof)
    {
        Vector2 length = along * half.X, width = new Vector2(-along.Y, along.X) * half.Y;
        Vector3 a = At(middle - length - width, eaves), b = At(middle + length - width, eaves), c = At(middle + length + width, eaves), d = At(middle - length + width, eaves);
        Vector3 from = At(middle - length, top), to = At(middle + length, top);
        Quad(a, from, to, b, roof);
        Quad(c, to, from, d, roof.Shade(0.86f));
        Face(b, to, c, wall);
        Face(d, from, a, wall);
    }

    /// <summary>A flat shape; its corners run counter-clockwise on the map.</summary>
    public void Flat(Color ink, float height, params ReadOnlySpan<Vector2> corners)
    {
        for (var i = 2; i < corners.Length; i++)
            Face(At(corners[0], height), At(corners[i], height), At(corners[i - 1], height), ink);
    }

    public void Disc(Vector2 middle, float radius, float height, int sides, Color ink)
    {
        Span<Vector2> corners = stackalloc Vector2[sides];
        for (var i = 0; i < sides; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.Tau / sides);
            corners[i] = middle + new Vector2(cos, sin) * radius;
        }

        Flat(ink, height, corners);
    }

    /// <summary>A skin over level rings from below upwards. A ring without a radius is a point.</summary>
    public void Spin(Vector2 middle, int sides, float turn, params ReadOnlySpan<(float Height, float Radius, Color Ink)> rings)
    {
        for (var r = 0; r + 1 < rings.Length; r++)
        {
            for (var i = 0; i < sides; i++)
                Quad(Point(rings[r], i), Point(rings[r + 1], i), Point(rings[r + 1], i + 1), Point(rings[r], i + 1), rings[r].Ink);
        }

        Vector3 Point((float Height, float Radius, Color Ink) ring, int i)
        {
            (var sin, var cos) = MathF.SinCos(turn + i * MathF.Tau / sides);
            return At(middle + new Vector2(cos, sin) * ring.Radius, ring.Height);
        }
    }

    public static Vector3 At(Vector2 place, float height) => new(place.X, height, place.Y);

    /// <summary>With its places seen from the given one.</summary>
    public MeshVertex[] ToArray(Vector2 origin = default) =>
        [.. _vertices.Select(v => v with { Position = v.Position - At(origin, 0) })];
}
