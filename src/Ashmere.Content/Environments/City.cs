namespace Ashmere.Content.Environments;

using static Korvane.Engine.Color;

/// <summary>A piece of the drowned country as the map shows it: a river, a park and the town around the player.</summary>
public static class City
{
    private static readonly Vector2[] s_river = [new(96, -60), new(72, -20), new(66, 25), new(88, 75), new(70, 130), new(20, 190), new(-60, 260), new(-90, 400)];
    private static readonly Vector2[] s_park = [new(-64, -14), new(-22, -4), new(-16, 34), new(-50, 52), new(-82, 30)];

    private static readonly (float Width, Vector2[] Bends)[] s_roads =
    [
        (8, [new(-12, -80), new(-4, -22), new(6, 20), new(2, 70), new(-22, 140), new(-30, 300)]),
        (6.4f, [new(-140, -40), new(-60, -24), new(-4, -22), new(60, -8), new(130, -14)]),
        (6.4f, [new(-160, 62), new(-60, 60), new(2, 70), new(64, 52), new(150, 66)]),
        (4.2f, [new(6, 20), new(38, 26), new(64, 52)]),
        (5, [new(-60, -24), new(-90, 20), new(-60, 60), new(-70, 140)]),
        (6, [new(-150, 150), new(-22, 140), new(60, 158), new(160, 140)]),
        (4.2f, [new(38, 26), new(34, -14)]),
    ];

    /// <param name="taken">Where nothing may stand, because something else does.</param>
    public static SceneObject Build(Daylight time, params Vector2[] taken)
    {
        var place = new Scenery("City");
        var chance = new Random(11);
        AddGround(place, time);
        for (var column = -15; column <= 15; column++)
        {
            for (var row = -5; row <= 30; row++)
            {
                // The town stands a little askew, as towns do.
                var at = Turn(new Vector2(column, row) * 13.5f, 5) + new Vector2(chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f) * 3;
                if (IsFree(at, taken))
                    AddBuilding(place.Solids, time, at, chance);
            }
        }

        var leaves = Lerp(time.Park, new Color(0.2f, 0.35f, 0.25f), 0.28f);
        for (var i = 0; i < 46; i++)
        {
            Vector2 at = new(-84 + chance.NextSingle() * 70, -14 + chance.NextSingle() * 66);
            if (Holds(s_park, at) && at.Length() > 14 && Array.TrueForAll(taken, t => Vector2.Distance(t, at) > 11))
                place.Solids.Add(
                    chance.NextSingle() < 0.4f ? Props.Fir(leaves) : Props.RoundTree(leaves, i), new(at.X, 0, at.Y), i * 47,
                    scale: 1.7f * (0.8f + chance.NextSingle() * 0.5f));
        }

        var city = place.ToObject();
        city.AddChild(new SceneObject("Horizon")).Add(new MeshView { Mesh = Horizon(time).ToMesh("Horizon"), Fog = false, CastsShadow = false });
        return city;
    }

    /// <summary>Layers of hills and far towers in the colour of the air.</summary>
    private static MeshBuilder Horizon(Daylight time)
    {
        var mesh = new MeshBuilder { Grain = 0, Glow = 1 };
        AddHills(mesh, 900, 92, Lerp(time.Light.Fog, time.Distance, 0.16f), new Random(3));
        AddHills(mesh, 720, 58, Lerp(time.Light.Fog, time.Distance, 0.27f), new Random(8));
        var chance = new Random(21);
        for (float x = -560; x < 560; x += 13 + chance.NextSingle() * 9)
        {
            float width = 8 + chance.NextSingle() * 12, height = 14 + chance.NextSingle() * chance.NextSingle() * 52;
            mesh.Face(new(0, 0, 1000), Lerp(time.Light.Fog, time.Distance, 0.38f), new(x, -2, 520), new(x + width, -2, 520), new(x + width, height, 520), new(x, height, 520));
        }

        return mesh;
    }

    private static void AddGround(Scenery place, Daylight time)
    {
        for (var x = -16; x < 16; x++)
        {
            for (var z = -3; z < 22; z++)
                place.AddRectangle(0, time.Ground, x * 60, z * 60, x * 60 + 60, z * 60 + 60);
        }

        place.AddPath(1, 36, Lerp(time.Water, time.Road, 0.35f), s_river);
        place.AddPath(2, 30, time.Water, s_river);
        place.Ground(1).Ground(time.Park, 0, s_park);
        foreach ((var width, var bends) in s_roads)
        {
            place.AddPath(3, width + 1.8f, Lerp(time.Road, time.Ground, 0.55f), bends);
            place.AddPath(4, width, time.Road, bends);
        }

        // Where the player stands, and how far an arm of this size reaches.
        var mark = Hex(time.IsNight ? "#BFE3D8" : "#FFF8E6");
        place.AddRing(5, mark, 42, 0.55f, 120, gapEvery: 4);
        place.AddRing(5, mark, 0, 2.6f, 24);
    }

    private static void AddBuilding(MeshBuilder mesh, Daylight time, Vector2 at, Random chance)
    {
        float width = 7 + chance.NextSingle() * 4.5f, depth = 7 + chance.NextSingle() * 4.5f, kind = chance.NextSingle();
        if (kind < 0.12f)
        {
            mesh.Add(Props.RoundTree(time.Park.Dark(0.85f), (int)at.X), new(at.X, 0, at.Y), scale: 1.6f + chance.NextSingle());
            return;
        }

        // Near the player the houses are low, so that nothing hides the figure.
        var height = (3 + chance.NextSingle() * chance.NextSingle() * 13) * (at.Length() < 46 ? 0.42f : 1);
        Color wall = Lerp(time.Wall, Hex("#B9A58C"), chance.NextSingle() * 0.5f), roof = Lerp(time.Roof, Hex("#CDBE9F"), chance.NextSingle() * 0.35f);
        if (chance.NextSingle() < 0.16f)
        {
            var accent = chance.NextSingle() < 0.5f ? Hex("#C8553A") : Hex("#3E8C86");
            (wall, roof) = (Lerp(accent, time.Wall, 0.35f), Lerp(accent, time.Roof, 0.2f));
        }

        var house = mesh.Part().Box(new(0, height / 2, 0), new(width, height, depth), wall, top: roof);
        if (height > 6 && chance.NextSingle() < 0.6f)
            house.Box(new(1, height + 0.6f, 0), new(width * 0.35f, 1.2f, depth * 0.3f), wall, top: roof);
        if (time.IsNight && chance.NextSingle() < 0.5f)
        {
            house.Glow = 1;
            house.Box(new(0, height * 0.55f, -depth / 2 - 0.05f), new(width * 0.5f, 0.9f, 0.1f), Inks.Lantern);
        }

        mesh.Add(house, new(at.X, 0, at.Y), yaw: -5);
    }

    private static bool IsFree(Vector2 at, Vector2[] taken) =>
        at.Length() > 12 && !Holds(s_park, at) && !IsNear(s_river, at, 24)
        && Array.TrueForAll(s_roads, road => !IsNear(road.Bends, at, road.Width / 2 + 6.4f))
        && Array.TrueForAll(taken, place => Vector2.Distance(place, at) > 11);

    private static bool IsNear(Vector2[] line, Vector2 point, float distance)
    {
        for (var i = 1; i < line.Length; i++)
        {
            var way = line[i] - line[i - 1];
            var along = Math.Clamp(Vector2.Dot(point - line[i - 1], way) / way.LengthSquared(), 0, 1);
            if (Vector2.Distance(point, line[i - 1] + way * along) < distance)
                return true;
        }

        return false;
    }

    private static bool Holds(Vector2[] shape, Vector2 point)
    {
        var inside = false;
        for (int i = 0, j = shape.Length - 1; i < shape.Length; j = i++)
        {
            (var a, var b) = (shape[i], shape[j]);
            if (a.Y > point.Y != b.Y > point.Y && point.X < (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y) + a.X)
                inside = !inside;
        }

        return inside;
    }

    private static void AddHills(MeshBuilder mesh, float distance, float height, Color ink, Random chance)
    {
        Vector3 last = new(-1200, height * 0.6f, distance);
        for (float x = -1174; x <= 1200; x += 26)
        {
            Vector3 next = new(x, height * (0.5f + chance.NextSingle() * 0.6f), distance);
            mesh.Face(new(0, 0, distance * 2), ink, last with { Y = -2 }, next with { Y = -2 }, next, last);
            last = next;
        }
    }

    private static Vector2 Turn(Vector2 point, float degrees)
    {
        (var sin, var cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new(point.X * cos - point.Y * sin, point.X * sin + point.Y * cos);
    }
}
