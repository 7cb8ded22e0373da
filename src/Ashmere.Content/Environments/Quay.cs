namespace Ashmere.Content.Environments;

using static Korvane.Engine.Color;

/// <summary>A fight on the landing stage, with water on three sides. The player stands at the origin and looks ahead.</summary>
public static class Quay
{
    private const float Half = 2.55f, End = 18.5f;

    private static readonly Vector3 s_hoist = new(2.05f, 4.75f, 11);

    public static SceneObject Build(Daylight time)
    {
        var place = new Scenery("Quay") { Eye = Mirror.Eye, ToSun = Atmosphere.FightAt(time).Light.ToSun };
        var chance = new Random(3);
        var dark = time.Name != "Day";
        var solids = place.Solids;
        var mirror = new Mirror(time.Light, time.Water);
        var lights = new List<(Vector3 At, float Size)>();
        Vector2[] lake = [new(-80, -12), new(80, -12), new(80, 190), new(-80, 190)];

        var ship = new MeshBuilder().Add(Cutter(), new(-5.3f, -0.35f, 15.5f), yaw: 14, roll: -4);
        var light = new MeshBuilder().Add(Lighthouse(dark), new(-8.4f, 0, 37));
        var shed = new MeshBuilder().Add(Shed(dark), new(7.4f, 0, 25), yaw: 200);
        solids.Add(ship).Add(light).Add(shed);
        lights.Add((new(-8.4f, 13.1f, 35.9f), 2.1f));
        mirror.AddPool(place, 0, lake, [(light, Hex("#3B5560")), (shed, Hex("#2A3B44")), (ship, Hex("#1E2E38"))]);
        if (dark)
            mirror.AddGlint(place, 4, new(-8.4f, 13.1f, 35.9f), 0.6f, Hex("#FFD27A"), lake, 9);

        for (var i = 0; i < 4; i++)
        {
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            {
                var z = 3.4f + i * 5 + (side > 0 ? 1.2f : 0);
                solids.Limb(new(side * Half, -0.5f, z), new(side * (Half + 0.03f), i % 2 == 0 ? 1.05f : 0.8f, z), 0.13f, 0.12f, Hex("#5A4A40"), 6);
                solids.Limb(new(side * Half, 0.62f, z), new(side * Half, 0.72f, z), 0.145f, 0.145f, Hex("#C9B48A"), 6);
                if (i < 3)
                    Rope(solids, new(side * Half, 0.67f, z), new(side * Half, 0.67f, z + 5), 0.24f);
            }
        }

        // A string of bulbs for the evening on which the band was to play.
        Vector3[] masts = [new(-2.75f, 4.7f, 7.5f), new(2.75f, 4.9f, 11), new(-2.75f, 4.8f, 15), new(2.75f, 4.7f, 18.4f)];
        foreach (var top in masts)
            solids.Limb(top with { Y = 0 }, top, 0.055f, 0.04f, Hex("#4A3E3A"), 5);
        Dressing.Bulbs(solids, lights, new(4.2f, 5.6f, 3.2f), masts[0], 0.5f, 7, dark);
        for (var i = 1; i < masts.Length; i++)
            Dressing.Bulbs(solids, lights, masts[i - 1], masts[i], 0.62f, 8, dark);
        // One mast also lifted the catch.
        solids.Limb(masts[1] - new Vector3(0, 0.9f, 0), s_hoist, 0.05f, 0.04f, Hex("#4A3E3A"), 5);
        foreach ((var at, var size) in lights.ToArray())
        {
            if (dark && size < 0.4f && MathF.Abs(at.X) > 1.5f && at.Z < 26)
                mirror.AddGlint(place, 4, at, 0.16f, Hex("#FFC65E"), lake, 5);
        }

        AddThings(solids, lights, dark);
        AddShallows(place, time);
        AddDeck(place, time, chance);
        var quay = place.ToObject();
        AddSky(quay, time);
        if (dark)
            AddBeam(quay);
        quay.AddChild(Snare.Create(s_hoist, yaw: 172));
        quay.AddChild(Air.Motes(time));
        if (dark)
            quay.AddChild(Air.Halos(lights, 0.17f, Hex("#FFC25A")));
        var birds = quay.AddChild(new SceneObject("Birds"));
        var view = new MeshView { Mesh = new Mesh("Birds"), CastsShadow = false, Fog = false };
        birds.Add(view);
        birds.Add(new Flock
        {
            View = view, Circle = new(5, 13, 46), Circling = 4, Ink = Lerp(Hex("#D7E4DC"), time.Light.SkyUpper, 0.35f),
            Perches = [new(-2.55f, 1.15f, 14.5f), new(2.58f, 0.9f, 15.7f), new(-5.6f, 6.3f, 16), new(-4.4f, 4.6f, 14.2f)]
        });
        return quay;
    }

    private static void Rope(MeshBuilder mesh, Vector3 from, Vector3 to, float sag)
    {
        var last = from;
        for (var i = 1; i <= 5; i++)
        {
            var t = i / 5f;
            var next = Vector3.Lerp(from, to, t) - new Vector3(0, sag * 4 * t * (1 - t), 0);
            mesh.Limb(last, next, 0.022f, 0.022f, Hex("#A8946C"), 4);
            last = next;
        }
    }

    private static void AddThings(MeshBuilder solids, List<(Vector3, float)> lights, bool dark)
    {
        solids.Add(Covers.Crates().Whole, new(1.95f, 0, 9.4f), yaw: -14, scale: 0.85f);
        Pot(solids, new(1.9f, 0, 7.2f), 20);
        Pot(solids, new(2.0f, 0.42f, 7.25f), -16);
        Pot(solids, new(2.1f, 0, 8.0f), 70);
        // An accordion case, a chair and a lantern: the band came.
        solids.Box(new(-1.95f, 0.45f, 8.4f), new(0.46f, 0.05f, 0.44f), Hex("#B98A5A"));
        foreach ((var x, var z) in (ReadOnlySpan<(float, float)>)[(-0.19f, -0.18f), (0.19f, -0.18f), (-0.19f, 0.18f), (0.19f, 0.18f)])
            solids.Limb(new(-1.95f + x, 0, 8.4f + z), new(-1.95f + x, z > 0 ? 0.98f : 0.45f, 8.4f + z), 0.021f, 0.018f, Hex("#94704A"), 4);
        solids.Box(new(-1.95f, 0.88f, 8.58f), new(0.42f, 0.13f, 0.03f), Hex("#B98A5A"));
        solids.Box(new(-1.98f, 0.6f, 8.38f), new(0.3f, 0.24f, 0.2f), Hex("#2F7F86")).Box(new(-1.83f, 0.6f, 8.38f), new(0.05f, 0.27f, 0.22f), Hex("#F3EAD6"))
            .Box(new(-2.13f, 0.6f, 8.38f), new(0.05f, 0.27f, 0.22f), Hex("#F3EAD6"));
        solids.Add(Props.Lantern(), new(-1.55f, 0.115f, 8.0f), scale: 1.15f);
        if (dark)
            lights.Add((new(-1.55f, 0.12f, 7.9f), 0.62f));
        solids.Add(Dressing.Boat(Hex("#B4503A"), lantern: true), new(4.5f, -0.12f, 13.6f), yaw: 172, roll: -5);
        if (dark)
            lights.Add((new(4.28f, 1.1f, 11.9f), 0.6f));
        // Lifebuoy.
        for (var i = 0; i < 8; i++)
        {
            (var s0, var c0) = MathF.SinCos(i * MathF.Tau / 8);
            (var s1, var c1) = MathF.SinCos((i + 1) * MathF.Tau / 8);
            solids.Limb(
                new(2.45f + s0 * 0.27f, 1.0f + c0 * 0.27f, 15.5f), new(2.45f + s1 * 0.27f, 1.0f + c1 * 0.27f, 15.5f), 0.065f, 0.065f,
                i % 2 == 0 ? Hex("#E4573A") : Hex("#F6EEDC"), 5);
        }
    }

    /// <summary>What looks out of the lake on both sides, where only a wide window looks.</summary>
    private static void AddShallows(Scenery place, Daylight time)
    {
        var solids = place.Beside;
        solids.Add(new HouseLook(Hex("#C9B79A"), Hex("#8A4A3C")) { Width = 5, Depth = 6, Height = 3, RoofHeight = 2.2f, Seed = 3 }.Build(), new(-15, -2.8f, 20), yaw: 214, roll: 5);
        solids.Add(new HouseLook(Hex("#9DB0A2"), Hex("#4E6A6C")) { Width = 5, Depth = 7, Height = 3, RoofHeight = 2.4f, Seed = 6 }.Build(), new(17, -2.7f, 23), yaw: 150, roll: -6);
        // An older pier.
        for (var i = 0; i < 7; i++)
            solids.Limb(
                new(6.2f + i * 0.85f, -0.4f, 9.4f - i % 2 * 1.1f), new(6.2f + i * 0.85f + i % 3 * 0.08f, 0.5f + i * 5 % 4 * 0.16f, 9.4f - i % 2 * 1.1f), 0.1f,
                0.08f, Hex("#5A4A40"), 5);
        var chance = new Random(9);
        foreach ((var x, var z) in (ReadOnlySpan<(float, float)>)[(-6.4f, 6.2f), (-9.2f, 9.6f), (-10.8f, 11), (5.4f, 5.2f), (8.6f, 7.4f), (11.8f, 11.4f)])
            Dressing.Reeds(solids, new(x, z), new(0.9f, 0.4f), 20, (int)(x + 20), 1.1f);
        place.Ground(4).Glow = 1;
        for (var i = 0; i < 44; i++)
        {
            var z = 2.5f + i * 7 % 22 * 0.8f;
            place.AddPatch(
                4, Lerp(time.Water, time.Light.SkyLower, 0.45f), new((i % 2 == 0 ? 1 : -1) * (3.6f + chance.NextSingle() * z), z),
                new(0.5f + z * 0.05f, 0.02f + z * 0.003f), chance);
        }
    }

    private static void Pot(MeshBuilder mesh, Vector3 at, float yaw)
    {
        var pot = mesh.Part().Box(new(0, 0.03f, 0), new(0.62f, 0.06f, 0.42f), Hex("#8A6A4C"));
        for (var i = 0; i < 3; i++)
        {
            Vector3 last = new(-0.28f + i * 0.28f, 0.05f, -0.2f);
            foreach ((var y, var z) in (ReadOnlySpan<(float, float)>)[(0.32f, -0.14f), (0.4f, 0), (0.32f, 0.14f), (0.05f, 0.2f)])
            {
                var next = last with { Y = y, Z = z };
                pot.Limb(last, next, 0.018f, 0.018f, Hex("#B79A74"), 4);
                last = next;
            }
        }

        pot.Box(new(0, 0.2f, 0), new(0.54f, 0.3f, 0.3f), Hex("#3E5A5C"), taper: 0.8f);
        mesh.Add(pot, at, yaw);
    }

    private static MeshBuilder Cutter()
    {
        var mesh = new MeshBuilder();
        mesh.Add(Dressing.Boat(Hex("#2F5D66")), scale: 2.5f);
        mesh.Box(new(0, 1.75f, -1.2f), new(1.7f, 1.7f, 1.9f), Hex("#E4D8BE"), taper: 0.9f).Box(new(0, 2.66f, -1.2f), new(1.9f, 0.12f, 2.1f), Hex("#B4503A"));
        mesh.Face(new(0, 1.9f, -1.2f), Hex("#20303A"), new(-0.6f, 1.75f, -2.16f), new(0.6f, 1.75f, -2.16f), new(0.57f, 2.35f, -2.12f), new(-0.57f, 2.35f, -2.12f));
        mesh.Face(new(0, 1.9f, -1.2f), Hex("#20303A"), new(0.83f, 1.75f, -1.9f), new(0.83f, 1.75f, -0.6f), new(0.8f, 2.35f, -0.6f), new(0.8f, 2.35f, -1.9f));
        mesh.Limb(new(0, 0.8f, 0.7f), new(0, 6.6f, 0.5f), 0.085f, 0.05f, Hex("#6E5644"), 5).Limb(new(0, 2.0f, 0.7f), new(0, 4.2f, -3.0f), 0.055f, 0.04f, Hex("#6E5644"), 4);
        Dressing.Wire(mesh, new(0, 6.5f, 0.5f), new(0, 1.5f, 4.1f), 0, 0.012f);
        Dressing.Wire(mesh, new(0, 6.5f, 0.5f), new(0, 4.2f, -3.0f), 0.1f, 0.012f);
        // A net hung up to dry.
        return mesh.Sheet(Hex("#3F6A66"), new(0, 4.0f, -2.7f), new(0, 2.5f, -0.1f), new(0.12f, 1.3f, -0.4f), new(0.2f, 1.9f, -2.3f))
            .Sheet(Hex("#4F7C74"), new(0, 4.0f, -2.7f), new(0.2f, 1.9f, -2.3f), new(0.14f, 2.5f, -3.0f));
    }

    private static MeshBuilder Shed(bool lit)
    {
        var mesh = new HouseLook(Hex("#8FA39C"), Hex("#6A4438")) { Width = 4.6f, Depth = 5, Height = 2.7f, RoofHeight = 1.9f, Lit = lit ? 0.7f : 0, Seed = 4 }.Build();
        for (var i = 0; i < 6; i++)
            mesh.Limb(new(-2.1f + i % 2 * 4.2f, -0.6f, -2 + i / 2 * 2), new(-2.1f + i % 2 * 4.2f, 0.05f, -2 + i / 2 * 2), 0.12f, 0.12f, Hex("#4A3E3A"), 4);
        return mesh;
    }

    internal static MeshBuilder Lighthouse(bool lit)
    {
        var mesh = new MeshBuilder { Grain = 0.03f };
        Color white = Hex("#EDE4D0"), red = Hex("#B4503A");
        mesh.Ball(new(0, -0.4f, 0), new Vector3(6.5f, 2.2f, 4), Hex("#55625E"), 8, 4).Ball(new(3.8f, -0.3f, 1), new Vector3(4, 1.2f, 3), Hex("#4A5652"), 7, 4);
        mesh.Loft(
            8, white, new(1, 1.9f), new(4, 1.65f) { Ink = red }, new(7, 1.42f), new(9.4f, 1.24f) { Ink = red }, new(11.8f, 1.08f) { Ink = Inks.Gun },
            new(12.1f, 1.5f) { Ink = Inks.Gun }, new(12.2f, 1.5f));
        mesh.Glow = lit ? 1 : 0;
        mesh.Loft(7, lit ? Hex("#FFE9AE") : Hex("#9FB8B4"), new(12.2f, 0.78f), new(13.9f, 0.78f));
        mesh.Glow = 0;
        return mesh.Loft(7, red, new(13.9f, 1.1f), new(15.3f, 0.1f));
    }

    private static void AddDeck(Scenery place, Daylight time, Random chance)
    {
        var wood = Lerp(Hex("#8E745C"), time.Ground, time.IsNight ? 0.25f : 0.1f);
        place.AddRectangle(5, wood.Dark(0.35f), -Half - 0.12f, -10, Half + 0.12f, End + 0.5f);
        for (float z = -3; z < End;)
        {
            var wide = 0.3f + 0.06f * chance.NextSingle() + MathF.Max(z - 12, 0) * 0.012f;
            float left = -Half + 0.08f * chance.NextSingle(), right = Half - 0.08f * chance.NextSingle();
            var ink = Lerp(wood.Dark(0.86f), wood.Light(0.08f), chance.NextSingle());
            // One board is missing.
            if (z is > 5.7f and < 6.0f)
                place.AddRectangle(6, ink, left, z, -0.6f, z + wide - 0.035f);
            else
                place.AddRectangle(6, ink, left, z, right, z + wide - 0.035f);
            z += wide;
        }
    }

    /// <summary>Hills, clouds and, once it gets dark, stars.</summary>
    internal static void AddSky(SceneObject quay, Daylight time)
    {
        var mesh = new MeshBuilder { Grain = 0, Glow = 1 };
        var light = time.Light;
        Street.Hills(mesh, 900, 66, Lerp(light.Fog, time.Distance, 0.3f), 6);
        Street.Hills(mesh, 640, 26, Lerp(light.Fog, time.Distance, 0.58f), 12);
        Color cloud = Lerp(light.SkyUpper, light.Disc, 0.22f), high = Lerp(light.SkyUpper, light.SkyLower, 0.4f);
        Dressing.Cloud(mesh, 12, 13.2f, 13, 0.9f, cloud);
        Dressing.Cloud(mesh, 9, 12.1f, 9, 0.45f, cloud);
        Dressing.Cloud(mesh, -12, 20, 14, 0.9f, high);
        Dressing.Cloud(mesh, 11, 24, 12, 0.7f, high);
        if (time.HasLamps)
        {
            var chance = new Random(9);
            // A third stands ahead, the others at both sides.
            for (var i = 0; i < 138; i++)
            {
                float azimuth = -21 + 42 * (chance.NextSingle() + (i / 46 + 1) % 3 - 1), up = 15 + 17 * chance.NextSingle();
                var s = (0.9f + 1.3f * chance.NextSingle()) * (i % 9 == 0 ? 1.7f : 1);
                Vector3 at = new(MathF.Tan(azimuth * MathF.PI / 180) * 900, MathF.Tan(up * MathF.PI / 180) * 900, 900);
                mesh.Face(
                    new(0, 0, 2000), Lerp(light.SkyTop, light.Disc, 0.35f + 0.5f * chance.NextSingle()), at - Vector3.UnitX * s, at + Vector3.UnitY * s,
                    at + Vector3.UnitX * s, at - Vector3.UnitY * s);
            }
        }

        quay.AddChild(new SceneObject("Horizon")).Add(new MeshView { Mesh = mesh.ToMesh("Horizon"), Fog = false, CastsShadow = false });
    }

    /// <summary>That of the lighthouse.</summary>
    private static void AddBeam(SceneObject quay)
    {
        var beam = new MeshBuilder { Grain = 0, Glow = 1 };
        Vector3 lamp = new(-8.4f, 13.1f, 35.8f);
        beam.Face(lamp + Vector3.UnitZ, Hex("#FFE9AE"), lamp + new Vector3(0, 0.3f, 0), lamp - new Vector3(0, 0.3f, 0), new(98.4f, 21.2f, 40.2f), new(98.4f, 36.6f, 40.2f));
        beam.Face(lamp + Vector3.UnitZ, Hex("#FFE9AE"), lamp + new Vector3(0, 0.3f, 0), lamp - new Vector3(0, 0.3f, 0), new(-81.6f, 5.6f, 32.2f), new(-81.6f, -4.8f, 32.2f));
        quay.AddChild(new SceneObject("Beam")).Add(new MeshView { Mesh = beam.ToMesh("Beam"), Fog = false, CastsShadow = false, Color = White.WithAlpha(0.13f) });
    }
}
