namespace Ashmere.Content.Environments;

using static Korvane.Engine.Color;

/// <summary>A fight in the middle of a road that runs down into the mere. The player stands at the origin and looks ahead.</summary>
public static class Street
{
    private const float Shore = 17;

    private static readonly (Color Wall, Color Roof)[] s_houses =
    [
        (Hex("#D9C29C"), Hex("#A2503A")), (Hex("#9DB0A2"), Hex("#5A4A44")), (Hex("#E2CFAE"), Hex("#3F6E70")), (Hex("#C98D6B"), Hex("#59493F")),
    ];

    public static SceneObject Build(Daylight time) => Build(time, lampsWork: true);

    public static SceneObject Build(Daylight time, bool lampsWork)
    {
        var place = new Scenery("Street") { Eye = Mirror.Eye, ToSun = Atmosphere.FightAt(time).Light.ToSun };
        var chance = new Random(5);
        bool dark = time.Name != "Day", lampsBurn = dark && lampsWork;
        var solids = place.Solids;
        var mirror = new Mirror(time.Light, time.Water);
        var mirrored = new List<(MeshBuilder, Color)>();

        for (var i = 5; i >= 0; i--)
        {
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            {
                (var wall, var roof) = s_houses[(i * 2 + (side > 0 ? 1 : 0)) % 4];
                var house = new HouseLook(wall, roof)
                {
                    Width = 7, Depth = 8, Height = 3.6f + (i + (side > 0 ? 1 : 0)) % 2 * 1.7f, RoofHeight = 2.6f, Lit = dark ? 0.34f : 0, Seed = i * 3 + side + 9
                };
                float z = 17 + i * 10.5f, x = side * (9.4f + i % 2 * 0.7f);
                var built = new MeshBuilder().Add(house.Build(), new(x, 0, z), yaw: side * -90 + (i * 7 % 3 - 1) * 2);
                solids.Add(built);
                if (z > Shore + 4)
                    mirrored.Add((built, Lerp(Lerp(wall, Hex("#4A3A4C"), 0.55f), time.Light.Fog, Math.Clamp((z - 9) / 53, 0, 1) * 0.8f).Shade(0.86f)));
            }
        }

        for (var i = 0; i < 5; i++)
        {
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            {
                var z = (side < 0 ? 10.5f : 15) + 11 * i;
                var lamp = new MeshBuilder().Add(Dressing.Lamp(lampsBurn), new(side * 3.75f, 0, z), yaw: side > 0 ? 180 : 0);
                solids.Add(lamp);
                if (z > Shore)
                    mirrored.Add((lamp, Lerp(Hex("#3A3440"), time.Light.Fog, Math.Clamp((z - 9) / 53, 0, 1) * 0.8f)));
            }
        }

        var lights = new List<(Vector3, float)>();
        for (var i = 0; i < 4 && lampsBurn; i++)
            lights.AddRange([(new(-3.05f, 4.1f, 10.5f + 11 * i), 0.85f), (new(3.05f, 4.1f, 15 + 11 * i), 0.85f)]);
        lights.Add((new(1.95f, 1.22f, Shore - 0.12f), 0.6f));
        AddStory(solids);
        AddGardens(place, time, lights);
        AddGround(place, time, chance, mirror, mirrored);
        var street = place.ToObject();
        AddSky(street, time);
        street.AddChild(Snare.Create(new(3.25f, 4.3f, 15), yaw: 168));
        street.AddChild(Air.Motes(time));
        if (dark)
            street.AddChild(Air.Halos(lights, time.IsNight ? 0.2f : 0.16f, time.IsNight ? Hex("#FFC25A") : Hex("#FFE09A")));
        var birds = street.AddChild(new SceneObject("Birds"));
        var view = new MeshView { Mesh = new Mesh("Birds"), CastsShadow = false, Fog = false };
        birds.Add(view);
        birds.Add(new Flock
        {
            View = view, Circle = new(-5.5f, 15.5f, 44), Ink = Lerp(time.Light.SkyTop, time.Light.SkyUpper, time.Name == "Day" ? 0 : 0.35f).Dark(0.75f),
            Perches = [OnWire(0.28f), OnWire(0.34f), OnWire(0.37f), OnWire(0.5f), OnWire(0.55f), OnWire(0.66f), OnWire(0.72f)],
        });
        return street;

        // On the wire between the first two poles.
        static Vector3 OnWire(float t) => Vector3.Lerp(new(-3.9f, 6.85f, 21), new(4.2f, 6.85f, 33), t) + new Vector3(0, 0.1f - 0.8f * 4 * t * (1 - t), 0);
    }

    private static void AddStory(MeshBuilder solids)
    {
        // Somebody's washing still hangs over the road.
        Dressing.Laundry(
            solids, new(-4.6f, 5.15f, 13.4f), new(4.9f, 5.5f, 16.5f), 0.55f, 2, ('s', "#E4573A"), ('x', "#F6EEDC"), ('c', "#F2B84B"), ('t', "#3F7C88"),
            ('k', "#E8DCC3"), ('s', "#F3E3C4"));
        solids.Add(Dressing.Pole(7.2f), new(-3.9f, 0, 21), yaw: 6).Add(Dressing.Pole(7.2f), new(4.6f, 0, 33), yaw: -5, roll: 4).Add(Dressing.Pole(7.2f), new(-4.9f, 0, 47), yaw: 3);
        Dressing.Wire(solids, new(-9, 8.2f, 2), new(-3.9f, 6.85f, 21), 0.7f);
        Dressing.Wire(solids, new(-8, 8.3f, 2), new(-3.2f, 6.85f, 21), 0.85f);
        Dressing.Wire(solids, new(-3.9f, 6.85f, 21), new(4.2f, 6.85f, 33), 0.8f, 0.014f);
        Dressing.Wire(solids, new(-3.2f, 6.85f, 21), new(5f, 6.85f, 33), 0.95f, 0.014f);
        Dressing.Wire(solids, new(4.4f, 6.85f, 33), new(-4.9f, 6.85f, 47), 0.9f, 0.018f);

        // The boat they hoped to leave with, tied to a lamp.
        solids.Add(Dressing.Boat(Hex("#3F8C8A"), lantern: true), new(2.75f, 0.02f, Shore + 1.4f), yaw: 208, roll: 5);
        Dressing.Wire(solids, new(3.6f, 1.1f, 15), new(2.2f, 0.6f, Shore + 0.2f), 0.25f, 0.014f);
        solids.Add(Dressing.NoSwimming(), new(-2.9f, -0.25f, Shore + 2), yaw: 8, roll: -5);
        solids.Add(Props.Car(Hex("#C9A15F")), new(-2.4f, -0.35f, 26), yaw: -27, pitch: 6);
        solids.Add(Covers.Crates().Whole, new(3.1f, 0, 10.6f), yaw: -12);
        solids.Add(Props.Fence(3.2f), new(-3.9f, 0, 7.7f), yaw: 90);

        Dressing.Reeds(solids, new(-3.5f, 13.5f), new(0.7f, 2.4f), 46, 3, 1.1f);
        Dressing.Reeds(solids, new(3.7f, 13.2f), new(0.5f, 1.3f), 30, 4, 1.2f);
        Dressing.Reeds(solids, new(-4.6f, Shore + 2), new(1.4f, 2.6f), 60, 5, 1.6f);
        Dressing.Reeds(solids, new(5.3f, Shore + 2.5f), new(1.6f, 2.4f), 60, 6, 1.6f);
        Dressing.Reeds(solids, new(0.9f, 31), new(0.8f, 0.8f), 22, 7, 1.3f);
        Dressing.Reeds(solids, new(-6.5f, 34), new(2.4f, 1.6f), 34, 8, 1.7f);
    }

    /// <summary>Before the first houses, where only a wide window looks.</summary>
    private static void AddGardens(Scenery place, Daylight time, List<(Vector3, float)> lights)
    {
        var solids = place.Beside;
        var chance = new Random(12);
        for (var i = 0; i < 36; i++)
        {
            float z = 2.4f + i * 7 % 18 * 0.6f, x = (i % 2 == 0 ? 1 : -1) * (4.9f + chance.NextSingle() * (2 + z * 0.8f));
            place.AddPatch(6, Lerp(time.Ground, i % 3 == 0 ? time.Park : Hex("#5E5A4C"), 0.5f), new(x, z), new(1.5f, 0.6f), chance);
            solids.Add(Dressing.Tuft(i), new(x, 0, z), scale: 0.35f + i % 4 * 0.1f);
        }

        solids.Add(Props.Fence(3.2f), new(-3.95f, 0, 3.4f), yaw: 90).Add(Props.Fence(5.4f), new(4.05f, 0, 5.2f), yaw: 90);
        Yard.AppleTree(solids, new(-9.8f, 0, 10.6f), 1.4f, 4);
        Yard.AppleTree(solids, new(-6.2f, 0, 11.8f), 0.8f, 7);
        solids.Add(Props.DeadTree(4), new(11.6f, 0, 11), scale: 1.5f);
        // Nobody rows on a meadow. They had hoped to.
        solids.Add(Dressing.Boat(Hex("#B4503A")), new(-7.3f, 0.05f, 6.8f), yaw: 58, roll: 14).Add(Props.Car(Hex("#7FA39A")), new(8.3f, -0.08f, 8), yaw: -34);
        foreach (var at in (ReadOnlySpan<Vector3>)[new(-5.5f, 0.13f, 5.2f), new(6.2f, 0.13f, 5.6f)])
        {
            solids.Add(Props.Lantern(), at, scale: 1.3f);
            lights.Add((at, 0.6f));
        }
    }

    private static void AddGround(Scenery place, Daylight time, Random chance, Mirror mirror, List<(MeshBuilder, Color)> mirrored)
    {
        Color earth = Lerp(time.Ground, Hex("#5E5A4C"), 0.35f), road = Lerp(Hex("#6D6A66"), time.Road, time.IsNight ? 0.1f : 0.2f);
        var kerb = Lerp(road, time.Road, 0.35f);
        mirror.AddPool(place, 0, [new(-60, Shore - 1.5f), new(60, Shore - 1.5f), new(60, 170), new(-60, 170)], mirrored);

        // The road goes under in tongues.
        Span<Vector2> tongue = stackalloc Vector2[4];
        for (var strip = 0; strip < 5; strip++)
        {
            (var left, var right, var ink, var layer) = strip switch
            {
                0 => (-60f, -3.9f, earth, 5),
                1 => (3.9f, 60f, earth, 5),
                2 => (-3.9f, -2.9f, kerb, 6),
                3 => (2.9f, 3.9f, kerb, 6),
                _ => (-2.9f, 2.9f, road, 6),
            };
            place.AddRectangle(layer, ink, left, -12, right, Shore - 1.5f);
            var pieces = strip < 2 ? 14 : strip < 4 ? 1 : 5;
            for (var i = 0; i < pieces; i++)
            {
                float from = float.Lerp(left, right, i / (float)pieces), to = float.Lerp(left, right, (i + 1f) / pieces);
                tongue[0] = new(from, Shore - 1.5f);
                tongue[1] = new(to, Shore - 1.5f);
                tongue[2] = new(float.Lerp(from, to, 0.8f), Shore - 0.9f + chance.NextSingle() * 1.5f);
                tongue[3] = new(float.Lerp(from, to, 0.25f), Shore - 0.9f + chance.NextSingle() * 1.5f);
                place.Ground(layer).Ground(ink, 0, tongue);
            }
        }

        for (var i = 0; i < 18; i++)
            place.AddPatch(7, Lerp(road, Hex("#4A4648"), 0.26f), new((chance.NextSingle() - 0.5f) * 5, 1.5f + chance.NextSingle() * 13), new(0.6f, 0.34f), chance);
        for (var i = 0; i < 6; i++)
            place.AddRectangle(10, Lerp(time.Road, road, 0.15f), -0.075f, i * 3.2f - 2.4f, 0.075f, i * 3.2f - 0.7f);
        Hopscotch(place, 10, new(-1.02f, 2.7f), 0.4f, Lerp(road, Hex("#F6EEDC"), 0.34f));
        // The wet road shines below the sun.
        for (var i = 0; i < 12; i++)
        {
            float z = 3.6f * MathF.Pow(1.13f, i), middle = 0.05f + 0.07f * z + (i % 3 - 1) * 0.03f * z, half = (i % 2 == 0 ? 0.1f : 0.065f) * z, deep = 0.022f * z;
            place.Ground(8).Ground(
                Lerp(road, time.Light.SkyHorizon, 0.2f), 0, new(middle - half, z), new(middle - half * 0.3f, z - deep), new(middle + half, z),
                new(middle + half * 0.3f, z + deep));
        }

        // Puddles lead the eye to the sun.
        mirror.AddPool(place, 11, [new(0.2f, 8.6f), new(1.5f, 8.2f), new(2.4f, 9.2f), new(2.2f, 10.6f), new(1.0f, 11.2f), new(0.1f, 10.2f)], mirrored);
        mirror.AddPool(place, 11, [new(-1.9f, 6.0f), new(-0.9f, 5.7f), new(-0.35f, 6.3f), new(-0.6f, 7.0f), new(-1.5f, 7.2f)], mirrored);
        mirror.AddPool(place, 11, [new(-1.4f, 12.0f), new(0.2f, 12.3f), new(0.5f, 13.4f), new(-0.8f, 14.2f), new(-1.8f, 13.3f)], mirrored);
        mirror.AddPool(place, 11, [new(0.45f, 2.9f), new(1.2f, 2.75f), new(1.55f, 3.3f), new(1.1f, 3.85f), new(0.55f, 3.6f)], mirrored);
    }

    /// <summary>Children drew it before the water came.</summary>
    private static void Hopscotch(Scenery place, int layer, Vector2 at, float size, Color chalk)
    {
        const float Line = 0.035f;
        void Box(float x, float z)
        {
            float l = at.X + x * size, n = at.Y + z * size;
            place.AddRectangle(layer, chalk, l, n, l + size, n + Line);
            place.AddRectangle(layer, chalk, l, n + size - Line, l + size, n + size);
            place.AddRectangle(layer, chalk, l, n + Line, l + Line, n + size - Line);
            place.AddRectangle(layer, chalk, l + size - Line, n + Line, l + size, n + size - Line);
        }

        foreach ((var x, var z) in (ReadOnlySpan<(float, float)>)[(0.5f, 0), (0.5f, 1.06f), (0, 2.12f), (1.06f, 2.12f), (0.5f, 3.18f), (0, 4.24f), (1.06f, 4.24f)])
            Box(x, z);
        // Home is the half sun.
        var sun = at + new Vector2(1.03f, 5.4f) * size;
        for (var i = 0; i < 8; i++)
        {
            (var s0, var c0) = MathF.SinCos(i * MathF.PI / 8);
            (var s1, var c1) = MathF.SinCos((i + 1) * MathF.PI / 8);
            place.Ground(layer).Ground(
                chalk, 0, sun + new Vector2(c0, s0) * 0.4f, sun + new Vector2(c1, s1) * 0.4f, sun + new Vector2(c1, s1) * (0.4f - Line * 1.3f),
                sun + new Vector2(c0, s0) * (0.4f - Line * 1.3f));
        }

        place.AddRectangle(layer, chalk, sun.X - 0.52f, sun.Y - 0.05f, sun.X + 0.52f, sun.Y);
    }

    /// <summary>Three layers of far country and a few clouds, in the colour of the air.</summary>
    internal static void AddSky(SceneObject street, Daylight time)
    {
        var mesh = new MeshBuilder { Grain = 0, Glow = 1 };
        var light = time.Light;
        Color near = Lerp(light.Fog, time.Distance, 0.62f), middle = Lerp(light.Fog, time.Distance, 0.4f), far = Lerp(light.Fog, time.Distance, 0.2f);
        Hills(mesh, 900, 62, far, 3);
        Hills(mesh, 700, 34, middle, 8);
        // A church that looks out of the lake, and the masts beside it.
        void Flat(Color ink, float x, float y, float w, float h, float taper = 1) =>
            mesh.Face(new(0, 0, 900), ink, new(x - w / 2, y, 380), new(x + w / 2, y, 380), new(x + w / 2 * taper, y + h, 380), new(x - w / 2 * taper, y + h, 380));
        Flat(near, -58, -2, 22, 13);
        Flat(near, -58, 11, 25, 9, 0.1f);
        Flat(near, -43, -2, 9, 25);
        Flat(near, -43, 23, 10, 20, 0.02f);
        Flat(near, 84, -2, 3, 30, 0.3f);
        Flat(near, 84, 20, 16, 1.4f);
        Flat(near, 84, 25, 11, 1.2f);
        Hills(mesh, 372, 8, near, 12);
        Color cloud = Lerp(light.SkyLower, light.Disc, 0.35f), shade = Lerp(light.SkyUpper, light.SkyLower, 0.35f), high = Lerp(light.SkyUpper, light.SkyLower, 0.16f);
        Dressing.Cloud(mesh, -13, 11.5f, 12, 0.8f, cloud);
        Dressing.Cloud(mesh, -9, 10.4f, 9, 0.45f, cloud);
        Dressing.Cloud(mesh, 15, 14.6f, 13, 0.9f, shade);
        Dressing.Cloud(mesh, 11, 13.7f, 8, 0.4f, shade);
        Dressing.Cloud(mesh, -10, 19.5f, 15, 0.9f, high);
        Dressing.Cloud(mesh, -15, 18.6f, 9, 0.4f, high);
        Dressing.Cloud(mesh, 10, 23.5f, 11, 0.6f, Lerp(light.SkyTop, light.SkyUpper, 0.6f));
        street.AddChild(new SceneObject("Horizon")).Add(new MeshView { Mesh = mesh.ToMesh("Horizon"), Fog = false, CastsShadow = false });
    }

    internal static void Hills(MeshBuilder mesh, float distance, float height, Color ink, int seed)
    {
        var chance = new Random(seed);
        Vector3 start = new(-distance * 1.3f, height * 0.6f, distance);
        Lead(distance * 0.045f, 80);
        Lead(distance * -0.045f, 23);

        void Lead(float step, int count)
        {
            for (var last = start; count > 0; count--)
            {
                Vector3 next = new(last.X + step, height * (0.4f + chance.NextSingle() * 0.6f), distance);
                mesh.Face(new(0, 0, distance * 2), ink, last with { Y = -2 }, next with { Y = -2 }, next, last);
                last = next;
            }
        }
    }
}
