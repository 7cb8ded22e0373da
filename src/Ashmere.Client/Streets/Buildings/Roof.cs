namespace Ashmere.Map.Features;

using static Ashmere.Map.Features.SolidMesh;

internal enum RoofKind
{
    Flat,

    /// <summary>Two slopes that meet in a ridge.</summary>
    Gable,

    /// <summary>Slopes all around a smaller flat top.</summary>
    Mansard,

    /// <summary>A pointed one, on the tower of a church.</summary>
    Spire,

    /// <summary>None: the house has fallen in.</summary>
    Ruin,
}

/// <summary>Which roof a house bears, and how high its walls are below it. The house stays as high as it is.</summary>
internal sealed class Roof
{
    private const float TallestHouse = 15, LowestHouse = 2.4f, WidestGable = 18, WidestSpire = 14, SmallestRuin = 5, LargestRuin = 300;

    // The slope towards the evening is lighter: houses near the player lie flat, and still show their form.
    private const float Sunny = 1.05f, Shady = 0.86f;
    private static readonly Vector2 s_evening = new(-0.9f, -0.4f);

    private readonly Vector2[] _outer = [], _inner = [];

    /// <param name="seed">The same for the same house at all times.</param>
    /// <param name="whole">The house of which this is only a part.</param>
    public Roof(FeatureRecord house, float top, uint seed, FeatureRecord? whole = null)
    {
        (Top, Eaves) = (top, top);
        if (house.RingCount > 1 || house.Points.Length < 3 || (whole != null && Array.Exists(whole.Parts, part => part.MinHeight > house.MinHeight && part.MinHeight <= top)))
            return;
        (Middle, Along, Half) = Outline.Box(house.Points);
        if (whole is { Usage: (byte)StructureUsage.Church } && top > TallestHouse && Half.X < WidestSpire / 2)
        {
            (Kind, Eaves, _outer) = (RoofKind.Spire, top - MathF.Min(Half.X * 4, (top - house.MinHeight) * 0.45f), Outline.Simplify(house.Points));
            return;
        }

        if (top is > TallestHouse or < LowestHouse)
            return;
        var area = MathF.Abs(Triangulator.SignedArea(house.Points));
        if (whole == null && seed % 13 == 0 && top > SmallestRuin && area < LargestRuin && house.Points.Length <= 8)
        {
            Kind = RoofKind.Ruin;
            return;
        }

        var rise = MathF.Min(Math.Clamp(Half.Y * 0.72f, 1.1f, 4.6f), (top - house.MinHeight) * 0.45f);
        _outer = Outline.Simplify(house.Points);
        // An outline that nearly fills its box can bear a simple roof, too.
        if ((_outer.Length == 4 || area > Half.X * Half.Y * 4 * 0.9f) && Half.Y < WidestGable / 2)
        {
            (Kind, Eaves) = (RoofKind.Gable, top - rise);
            Hip = seed % 4 == 0 ? 0.5f : 0;
            return;
        }

        var inset = Math.Clamp(Half.Y * 0.4f, 0.8f, 3.2f);
        if (_outer.Length <= 14 && Outline.Shrink(_outer, inset) is { } inner)
            (Kind, Eaves, _inner) = (RoofKind.Mansard, top - MathF.Min(rise, inset * 0.9f), inner);
    }

    public RoofKind Kind { get; }
    public float Top { get; }
    public float Eaves { get; }
    public Vector2 Middle { get; }
    public Vector2 Along { get; }
    public Vector2 Half { get; }

    /// <summary>How far a gable's ends lean inwards, as a share of half the ridge.</summary>
    public float Hip { get; }

    public void Build(SolidMesh mesh, FeatureRecord house, Color wall, Color ink)
    {
        if (Kind == RoofKind.Gable)
        {
            Gable(mesh, wall, ink);
            return;
        }

        if (Kind == RoofKind.Spire)
        {
            for (var i = 0; i < _outer.Length; i++)
            {
                (var a, var b) = (_outer[i], _outer[(i + 1) % _outer.Length]);
                mesh.Face(At(a, Eaves), At(Middle, Top), At(b, Eaves), Lit(ink, b - a));
            }

            return;
        }

        if (Kind == RoofKind.Mansard)
        {
            for (var i = 0; i < _outer.Length; i++)
            {
                var next = (i + 1) % _outer.Length;
                mesh.Quad(At(_outer[i], Eaves), At(_inner[i], Top), At(_inner[next], Top), At(_outer[next], Eaves), Lit(ink, _outer[next] - _outer[i]));
            }

            house = new FeatureRecord { PlaceId = house.PlaceId, Kind = house.Kind, Points = _inner };
        }

        var flat = new List<Vector2>();
        Triangulator.Fill(house, flat);
        mesh.Level(flat, Top, ink);
    }

    /// <summary>The ridge runs between the middles of the two short sides.</summary>
    private void Gable(SolidMesh mesh, Color wall, Color ink)
    {
        Vector2 length = Along * Half.X, width = new Vector2(-Along.Y, Along.X) * Half.Y;
        var corners = _outer.Length == 4 ? _outer : [Middle - length - width, Middle + length - width, Middle + length + width, Middle - length + width];
        var one = Vector2.Distance(corners[0], corners[1]) + Vector2.Distance(corners[2], corners[3]);
        var other = Vector2.Distance(corners[1], corners[2]) + Vector2.Distance(corners[3], corners[0]);
        var first = one >= other ? 0 : 1;
        Vector2 a = corners[first], b = corners[first + 1], c = corners[(first + 2) % 4], d = corners[(first + 3) % 4];
        Vector2 start = (d + a) / 2, end = (b + c) / 2;
        Vector3 from = At(Vector2.Lerp(start, end, Hip / 2), Top), to = At(Vector2.Lerp(end, start, Hip / 2), Top);
        mesh.Quad(At(a, Eaves), from, to, At(b, Eaves), Lit(ink, b - a));
        mesh.Quad(At(c, Eaves), to, from, At(d, Eaves), Lit(ink, d - c));
        mesh.Face(At(b, Eaves), to, At(c, Eaves), Hip > 0 ? Lit(ink, c - b) : wall);
        mesh.Face(At(d, Eaves), from, At(a, Eaves), Hip > 0 ? Lit(ink, a - d) : wall);
    }

    /// <summary>For a slope down to an edge with its outside on the right.</summary>
    private static Color Lit(Color ink, Vector2 edge)
    {
        var towards = Vector2.Dot(Vector2.Normalize(new Vector2(edge.Y, -edge.X)), s_evening);
        return ink.Shade(float.Lerp(Shady, Sunny, Math.Clamp(towards * 2 + 0.5f, 0, 1)));
    }
}
