namespace Ashmere.Content.Environments;

using static Korvane.Engine.Color;

/// <summary>
/// Where a cup is fought: flags for the day, the ground of its town, and the same skyline as on its screens across the water. The story
/// leads there, too.
/// </summary>
internal static class CupArena
{
    private const float Shore = 18.6f;

    /// <param name="landmark">What the story has there in place of the flags. It stands in the water.</param>
    public static SceneObject Build(string id, Daylight time, MeshBuilder? landmark = null)
    {
        var place = new Scenery(id) { Eye = Mirror.Eye, ToSun = Atmosphere.FightAt(time).Light.ToSun };
        var dark = time.HasLamps;
        MeshBuilder solids = place.Solids, town = new MeshBuilder().Add(CupTowns.Of(id), new(0, 0, 4));
        if (landmark != null)
            town.Add(landmark);
        solids.Add(town);
        var seen = Lerp(time.Light.Fog, time.Distance, 0.45f);
        new Mirror(time.Light, time.Water).AddPool(place, 0, [new(-80, Shore), new(80, Shore), new(80, 190), new(-80, 190)], [(town, seen)]);

        List<(Vector3, float)> lights = [];
        if (landmark == null)
            AddFlags(solids, lights, dark);
        var ground = id switch
        {
            "Canal" => AddCanalBank(solids, lights, dark),
            "Island" => AddRocks(solids, lights, dark),
            _ => AddDocks(solids, lights, dark),
        };
        AddGround(place, Lerp(ground, time.Ground, 0.16f));
        var arena = place.ToObject();
        Quay.AddSky(arena, time);
        arena.AddChild(Air.Motes(time));
        if (dark)
            arena.AddChild(Air.Halos(lights, 0.17f, Hex("#FFC25A")));
        var birds = arena.AddChild(new SceneObject("Birds"));
        var view = new MeshView { Mesh = new Mesh("Birds"), CastsShadow = false, Fog = false };
        birds.Add(view);
        birds.Add(new Flock
        {
            View = view, Circle = new(-6, 15, 46), Circling = 5, Ink = Lerp(Hex("#D7E4DC"), time.Light.SkyUpper, 0.35f),
            Perches = landmark == null ? [new(-3.2f, 5.3f, 15), new(3.2f, 5.3f, 15)] : []
        });
        return arena;
    }

    /// <summary>Somebody hung them up before the water rose, and the cup has kept them.</summary>
    private static void AddFlags(MeshBuilder solids, List<(Vector3, float)> lights, bool dark)
    {
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            solids.Limb(new(side * 3.2f, 0, 15), new(side * 3.2f, 5.2f, 15), 0.07f, 0.05f, Hex("#4A3E3A"), 5);
            Dressing.Garland(solids, new(side * 3.2f, 5.1f, 15), new(side * 2.5f, 4.7f, 4), 0.5f, 9);
        }

        Dressing.Garland(solids, new(-3.2f, 5.1f, 15), new(3.2f, 5.1f, 15), 0.7f, 13);
        Dressing.Bulbs(solids, lights, new(-3.2f, 4.5f, 15), new(3.2f, 4.5f, 15), 0.5f, 8, dark);
    }

    private static Color AddDocks(MeshBuilder solids, List<(Vector3, float)> lights, bool dark)
    {
        Container(solids, new(-5.1f, 0, 14.2f), Hex("#B4503A"), -4);
        Container(solids, new(-5.3f, 2.5f, 14.8f), Hex("#3F7C88"), 5);
        Container(solids, new(5.9f, 0, 16), Hex("#D9A441"), 7);
        solids.Add(Covers.Drums().Whole, new(3.2f, 0, 10.5f), yaw: 20).Add(Covers.Crates().Whole, new(-2.95f, 0, 8.8f), yaw: 12);
        foreach (var x in (ReadOnlySpan<float>)[-4.5f, -1.6f, 1.6f, 4.5f])
            solids.Add(solids.Part().Loft(8, Hex("#2E2A2E"), new(0, 0.17f), new(0.36f, 0.13f), new(0.38f, 0.22f), new(0.5f, 0.2f)), new(x, 0, Shore - 0.6f));
        AddLamp(solids, lights, new(-3.7f, 0, 10.8f), dark);
        AddLamp(solids, lights, new(3.8f, 0, 13.6f), dark);
        return Hex("#7E6A60");
    }

    private static Color AddCanalBank(MeshBuilder solids, List<(Vector3, float)> lights, bool dark)
    {
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            solids.Add(Props.RoundTree(Hex("#7FAE52"), side + 2), new(side * 4.4f, 0, 13.4f + side), scale: 1.7f);
            for (var i = 0; i < 3; i++)
                Flowers(solids, new(side * (2.7f + i * 1.25f), 0, Shore - 0.7f), i + side);
            Flowers(solids, new(side * 2.95f, 0, 8.6f - side * 0.7f), 4 + side);
        }

        for (var x = -5.5f; x <= 5.5f; x += 1.1f)
            solids.Limb(new(x, 0, Shore - 0.2f), new(x, 0.9f, Shore - 0.2f), 0.035f, 0.03f, Hex("#33464C"), 4);
        solids.Box(new(0, 0.92f, Shore - 0.2f), new(11.2f, 0.06f, 0.07f), Hex("#33464C"));
        AddLamp(solids, lights, new(-3.7f, 0, 10.8f), dark);
        AddLamp(solids, lights, new(3.9f, 0, 15.6f), dark);
        return Hex("#A5755C");
    }

    private static Color AddRocks(MeshBuilder solids, List<(Vector3, float)> lights, bool dark)
    {
        foreach ((var x, var z, var size) in (ReadOnlySpan<(float, float, float)>)[
            (-4.2f, 11, 1.3f), (-5.6f, 14, 2), (4.5f, 12.5f, 1.5f), (3.1f, 9, 0.6f), (-2.9f, 8.3f, 0.5f), (5.8f, 16.5f, 1.9f), (-4.6f, 17.6f, 1.1f)
        ])
            solids.Ball(new(x, 0, z), new Vector3(size, size * 0.62f, size * 0.8f), Hex("#7F8C88").Shade(0.9f + size % 0.2f), 8, 4, x);
        foreach ((var x, var z, var size) in (ReadOnlySpan<(float, float, float)>)[(-5.2f, 16.4f, 1.5f), (-6.6f, 19, 1.9f), (5, 14.6f, 1.4f), (7.2f, 18.6f, 1.9f)])
            solids.Add(Props.Fir(Hex("#3B6B58")), new(x, 0, z), scale: size);
        solids.Add(Dressing.Boat(Hex("#C8553A")), new(3.4f, 0.1f, 15.4f), yaw: 160, roll: 12);
        foreach ((var x, var z) in (ReadOnlySpan<(float, float)>)[(-2.7f, 9.6f), (2.7f, 11.6f), (-2.7f, 14.4f), (2.5f, 17.4f)])
        {
            solids.Limb(new(x, 0, z), new(x, 1.1f, z), 0.06f, 0.05f, Hex("#5A4A40"), 5).Add(Props.Lantern(), new(x, 1.22f, z), scale: 1.3f);
            if (dark)
                lights.Add((new(x, 1.22f, z - 0.1f), 0.62f));
        }

        return Hex("#7D8780");
    }

    private static void AddLamp(MeshBuilder solids, List<(Vector3, float)> lights, Vector3 foot, bool dark)
    {
        var side = MathF.Sign(foot.X);
        solids.Add(Dressing.Lamp(dark), foot, yaw: side > 0 ? 180 : 0);
        lights.Add((foot + new Vector3(-side * 0.7f, 4.1f, 0), 0.85f));
    }

    private static void Container(MeshBuilder mesh, Vector3 at, Color paint, float yaw)
    {
        var box = mesh.Part().Box(new(0, 1.25f, 0), new(2.4f, 2.5f, 5.8f), paint);
        for (var i = 0; i < 11; i++)
        {
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
                box.Box(new(side * 1.21f, 1.25f, -2.6f + i * 0.52f), new(0.05f, 2.2f, 0.2f), paint.Dark(0.86f));
        }

        foreach (var x in (ReadOnlySpan<float>)[-0.7f, -0.25f, 0.25f, 0.7f])
            box.Limb(new(x, 0.15f, -2.94f), new(x, 2.35f, -2.94f), 0.03f, 0.03f, paint.Light(0.3f), 4);
        mesh.Add(box, at, yaw);
    }

    private static void Flowers(MeshBuilder mesh, Vector3 at, int seed)
    {
        mesh.Box(at + new Vector3(0, 0.22f, 0), new(0.95f, 0.44f, 0.42f), Hex("#5E7A7C"), taper: 1.1f);
        for (var i = 0; i < 6; i++)
            mesh.Ball(
                at + new Vector3(-0.4f + i * 0.16f, 0.53f + i % 2 * 0.08f, i % 3 * 0.08f - 0.08f), 0.11f,
                Hex((i + seed) % 3 == 0 ? "#E4573A" : (i + seed) % 3 == 1 ? "#F2B84B" : "#7FAE52"), 5, 3);
    }

    /// <summary>Slabs in rows, and a pale edge above the water.</summary>
    private static void AddGround(Scenery place, Color stone)
    {
        place.AddRectangle(5, stone.Dark(0.72f), -60, -12, 60, Shore);
        const float deep = 1.15f, wide = 1.7f, gap = 0.045f;
        for (var row = 0; row < 17; row++)
        {
            var z = -1.6f + row * deep;
            for (var i = -5; i < 5; i++)
            {
                var x = i * wide + row % 2 * wide / 2;
                place.AddRectangle(6, stone.Shade(0.92f + (row * 7 + i * 5 + 100) % 6 * 0.026f), x, z, x + wide - gap, z + deep - gap);
            }
        }

        place.AddRectangle(7, stone.Light(0.22f), -60, Shore - 0.42f, 60, Shore);
    }
}
