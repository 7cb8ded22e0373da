namespace Ashmere.Map.Features;

using Korvane.Sdk.Math;

/// <summary>
/// Builds the parts of a house from its outline and height. The same house looks the same wherever and whenever it is
/// built. Runs on worker threads.
/// </summary>
internal sealed class House
{
    private const float WindowWidth = 1.15f, WindowHeight = 1.45f, WindowEvery = 2.9f, Storey = 3.1f;
    private const int MostWindows = 9, MostStoreys = 7;

    /// <summary>From that size on a wall shows its storeys: it would be a blank sheet.</summary>
    private const float LongWall = 28, HighWall = 14;

    // Relative to the colour of the roofs, which the material holds: the time of day changes that alone.
    private static readonly Color s_wall = new(0.95f, 0.92f, 0.87f), s_shadedWall = new(0.75f, 0.7f, 0.62f), s_shadedRoof = new(0.83f, 0.8f, 0.74f);
    private static readonly Color s_emberWall = new(0.84f, 0.5f, 0.41f), s_mereWall = new(0.46f, 0.66f, 0.66f);
    private static readonly Color s_emberRoof = new(0.83f, 0.46f, 0.36f), s_mereRoof = new(0.4f, 0.65f, 0.66f);
    private static readonly Color s_clay = new(0.84f, 0.6f, 0.48f), s_slate = new(0.64f, 0.71f, 0.7f), s_moss = new(0.46f, 0.6f, 0.36f);
    private static readonly Color[] s_lights = [Color.Hex("#FFC552"), Color.Hex("#FFC552"), Color.Hex("#FFDD94"), Color.Hex("#FF9F55"), Color.Hex("#FFE9BE")];

    private readonly FeatureRecord _record;
    private readonly Roof _roof;
    private readonly float _low;
    private readonly uint _seed;
    private readonly Color _wallInk, _roofInk;

    /// <param name="record">What to build.</param>
    /// <param name="style">What it looks like.</param>
    /// <param name="whole">The house of which it is only a part.</param>
    public House(FeatureRecord record, ExtrudedStructureStyle style, FeatureRecord? whole = null)
    {
        _record = record;
        _low = style.ApplyFixedHeight ? 0 : record.MinHeight;
        _seed = (uint)record.PlaceId.GetFnv1aHashCode();
        _roof = new Roof(record, style.ApplyFixedHeight ? style.FixedHeight : MathF.Max(record.Height, style.ExtrudedBuildingFootprintHeight), _seed, whole);
        // A church is known by its colours, too.
        (_wallInk, _roofInk) = whole is { Usage: (byte)StructureUsage.Church } ? (s_wall, _roof.Kind == RoofKind.Spire ? s_mereRoof : s_emberRoof) : Inks(_seed);
    }

    public MeshVertex[] Body()
    {
        var mesh = new SolidMesh();
        if (_roof.Kind == RoofKind.Ruin)
        {
            Ruin(mesh);
            return mesh.ToArray();
        }

        foreach ((var a, var b) in Walls())
            Wall(mesh, a, b);
        _roof.Build(mesh, _record, _wallInk, _roofInk);
        return mesh.ToArray();
    }

    /// <summary>What only those see who are near: a chimney, or the little house where the stairs end.</summary>
    public MeshVertex[] OnRoof()
    {
        var mesh = new SolidMesh();
        Vector2 across = new(-_roof.Along.Y, _roof.Along.X);
        if (_roof.Kind == RoofKind.Gable && _seed % 5 < 3)
        {
            var place = _roof.Middle + _roof.Along * (_roof.Half.X * 0.45f) + across * (_roof.Half.Y * 0.3f);
            mesh.Box(place, _roof.Along, new Vector2(0.5f), float.Lerp(_roof.Eaves, _roof.Top, 0.4f), _roof.Top + 0.9f, _wallInk.Shade(0.82f), _wallInk.Shade(0.6f));
        }
        else if (_roof.Kind == RoofKind.Flat && _roof.Top > 6 && _seed % 10 < 6 && _record is { RingCount: 1, Points.Length: 4 })
        {
            (var middle, var along, var half) = Outline.Box(_record.Points);
            mesh.Box(middle + along * (half.X * 0.15f), along, half * 0.32f, _roof.Top, _roof.Top + 1.2f, _wallInk, _roofInk);
        }

        return mesh.ToArray();
    }

    /// <summary>On the ground before the lowest windows. There once these are.</summary>
    public MeshVertex[] LightBelowWindows { get; private set; } = [];

    /// <summary>Those windows behind which somebody is at home. Many houses are dark.</summary>
    public MeshVertex[] Windows()
    {
        const float away = 0.07f, reach = 5.5f, spread = 1.7f, aboveGround = 0.35f;
        SolidMesh mesh = new(), below = new();
        if (_roof.Kind == RoofKind.Ruin || _seed % 100 < 42)
            return [];
        var chance = _seed;
        float lit = 0.08f + 0.2f * ((_seed >> 9) % 8 / 7f), height = _roof.Eaves - _low;
        var storeys = Math.Clamp((int)(height / Storey + 0.35f), 1, MostStoreys);
        foreach ((var a, var b) in Walls())
        {
            var length = Vector2.Distance(a, b);
            var count = Math.Min((int)(length / WindowEvery), MostWindows);
            Vector2 along = (b - a) / MathF.Max(length, 1e-3f), half = along * (WindowWidth / 2), outwards = new Vector2(along.Y, -along.X) * away;
            for (var i = 0; i < count * storeys; i++)
            {
                chance = chance * 1664525 + 1013904223;
                if ((chance >> 16) / 65536f > lit)
                    continue;
                var middle = a + along * (length * (i % count + 0.5f) / count) + outwards;
                float step = height / storeys, low = _low + step * (i / count) + MathF.Max(step - WindowHeight, 0) * 0.55f;
                mesh.Wall(middle - half, middle + half, low, MathF.Min(low + WindowHeight, _roof.Eaves), s_lights[(chance >> 8) % s_lights.Length]);
                if (i >= count || _low > 0)
                    continue;
                Vector2 end = middle + outwards * (reach / away), wide = half + along * spread;
                below.Flat(Color.White, aboveGround, middle - half, middle + half, end + wide, end - wide);
            }
        }

        LightBelowWindows = below.ToArray();

        return mesh.ToArray();
    }

    private static (Color Wall, Color Roof) Inks(uint seed)
    {
        var share = (seed >> 8) % 256 / 255f;
        if (seed % 6 == 0)
            return seed % 12 == 0 ? (s_emberWall, s_emberRoof) : (s_mereWall, s_mereRoof);
        var roof = ((seed >> 16) % 10) switch { < 4 => s_clay, < 6 => s_slate, _ => Color.White };
        return (Color.Lerp(s_wall, s_shadedWall, share * 0.5f), Color.Lerp(roof, roof * s_shadedRoof, share * 0.8f));
    }

    private void Wall(SolidMesh mesh, Vector2 a, Vector2 b)
    {
        var height = _roof.Eaves - _low;
        var bands = height < HighWall || Vector2.Distance(a, b) < LongWall ? 1 : 2 * (int)(height / Storey) + 1;
        for (var i = 0; i < bands; i++)
            mesh.Wall(a, b, _low + height * i / bands, _low + height * (i + 1) / bands, i % 2 == 0 ? _wallInk : _wallInk.Shade(0.86f));
    }

    /// <summary>Broken walls, seen from both sides, around a floor that has turned green.</summary>
    private void Ruin(SolidMesh mesh)
    {
        var corner = 0;
        foreach ((var a, var b) in Walls())
        {
            // High at its corners and fallen between them, but gently: it would look like blades.
            Vector2 first = Vector2.Lerp(a, b, 0.4f), second = Vector2.Lerp(a, b, 0.72f);
            float fallen = Left(corner * 5, 0.3f, 0.6f), highA = Left(corner * 3, 0.55f, 0.95f), highB = Left((corner + 1) % _record.Points.Length * 3, 0.55f, 0.95f);
            Part(a, first, highA, highA);
            Part(first, second, fallen, fallen);
            Part(second, b, highB, highB);
            corner++;
        }

        var floor = new List<Vector2>();
        Triangulator.Fill(_record, floor);
        mesh.Level(floor, _low + 0.5f, s_moss);

        float Left(int bits, float least, float most) => float.Lerp(_low, _roof.Top, float.Lerp(least, most, (_seed >> bits % 25) % 4 / 3f));

        void Part(Vector2 a, Vector2 b, float highA, float highB)
        {
            mesh.Wall(a, b, _low, highA, highB, _wallInk);
            mesh.Wall(b, a, _low, highB, highA, _wallInk.Shade(0.8f));
        }
    }

    /// <summary>Each with its outside on the right of the way from a to b.</summary>
    private IEnumerable<(Vector2 A, Vector2 B)> Walls()
    {
        for (var ring = 0; ring < _record.RingCount; ring++)
        {
            var points = _record.Ring(ring).ToArray();
            // Outlines keep the house on their left, holes the yard.
            if (Triangulator.SignedArea(points) > 0 != (ring == 0))
                Array.Reverse(points);
            for (var i = 0; i < points.Length; i++)
                yield return (points[i], points[(i + 1) % points.Length]);
        }
    }
}
