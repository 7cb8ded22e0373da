namespace Ashmere.Content.Environments;

using static Korvane.Engine.Color;

/// <summary>A fight where the harvest feast was laid. The player stands at the origin and looks ahead.</summary>
public static class Yard
{
    private static readonly Vector3 s_anchorRope = new(3.1f, 6, 24.6f);

    public static SceneObject Build(Daylight time)
    {
        var place = new Scenery("Yard") { Eye = Mirror.Eye, ToSun = Atmosphere.FightAt(time).Light.ToSun };
        var chance = new Random(8);
        var dark = time.Name != "Day";
        var solids = place.Solids;
        var mirror = new Mirror(time.Light, time.Water);

        var barn = new MeshBuilder().Add(Barn(), new(7.7f, 0, 31), yaw: 202);
        solids.Add(barn);
        // The flood left it there, and nobody has dared to go up.
        solids.Add(Dressing.Boat(Hex("#3F8C96")), new(5.7f, 8.2f, 26.2f), yaw: 104, roll: 10, pitch: -12, scale: 1.6f);
        // Its anchor rope has found somebody.
        solids.Limb(s_anchorRope, s_anchorRope + new Vector3(0.1f, 2.2f, 0.4f), 0.022f, 0.022f, Hex("#C9A578"), 4);
        var mill = new MeshBuilder().Add(Mill(), new(-9.5f, 0, 44), yaw: 22);
        solids.Add(mill);
        solids.Add(
            new HouseLook(Hex("#E8DCC0"), Hex("#4E7F7A")) { Width = 6, Depth = 8, Height = 3.2f, RoofHeight = 2.6f, Lit = dark ? 0.6f : 0, Seed = 7 }.Build(),
            new(-9.6f, 0, 24), yaw: 98);

        AddFeast(solids);
        var lights = new List<(Vector3 At, float Size)>();
        Dressing.Bulbs(solids, lights, new(-4.3f, 4.6f, 13), new(3.6f, 4.2f, 12.2f), 0.7f, 9, dark);
        Dressing.Bulbs(solids, lights, new(-4.3f, 4.6f, 13), new(-1.9f, 4.4f, 21), 0.5f, 6, dark);
        foreach ((var at, var size) in (ReadOnlySpan<(Vector3, float)>)[(new(-3.9f, 0.9f, 14.2f), 1.1f), (new(2.2f, 0.12f, 13.5f), 1.3f), (new(-2.3f, 0.12f, 16.5f), 1.3f)])
        {
            solids.Add(Props.Lantern(), at, scale: size);
            lights.Add((at, 0.6f));
        }

        AppleTree(solids, new(4.35f, 0, 11.8f), 1.25f, 3);
        AppleTree(solids, new(-5.2f, 0, 15.5f), 1.5f, 5);
        AppleTree(solids, new(-7.2f, 0, 19), 1.6f, 6);
        solids.Add(Ladder(), new(3.0f, 0, 11.0f), yaw: 0, roll: -12);
        Basket(solids, new(3.2f, 0, 10.3f), 5);
        Basket(solids, new(3.65f, 0, 10.9f), 6);
        Scarecrow(solids, new(-3.7f, 0, 20.5f));
        for (var i = 0; i < 5; i++)
            solids.Add(Bale(), new(2.6f + i % 3 * 1.25f, i / 3 * 1.05f, 19.5f + i % 2 * 0.3f), yaw: i * 9 - 14);
        solids.Add(Props.Fence(7), new(-3.8f, 0, 7.5f), yaw: 90).Add(Props.Fence(6), new(5.2f, 0, 16.5f), yaw: 88);
        Dressing.Reeds(solids, new(-3.3f, 5.6f), new(0.5f, 1.2f), 16, 3, 0.8f, Hex("#8FA858"));
        Dressing.Reeds(solids, new(2.9f, 6.9f), new(0.4f, 0.9f), 14, 9, 0.75f, Hex("#8FA858"));
        // On the way it is too low to hide whoever crawls.
        Dressing.Reeds(solids, new(-1.6f, 17.6f), new(1.6f, 0.5f), 26, 4, 0.3f, Hex("#8FA858"));

        AddOrchard(place, time);
        Wheat(solids, time);
        AddGround(place, time, chance, mirror, [(barn, Hex("#A5604E")), (mill, time.IsNight ? Hex("#5E6E72") : Hex("#D8D2BE"))]);
        var yard = place.ToObject();
        AddSky(yard, time);
        yard.AddChild(Snare.Create(s_anchorRope, yaw: 170));
        yard.AddChild(Air.Motes(time));
        if (dark)
            yard.AddChild(Air.Halos(lights, 0.17f, Hex("#FFC25A")));
        var birds = yard.AddChild(new SceneObject("Birds"));
        var view = new MeshView { Mesh = new Mesh("Birds"), CastsShadow = false, Fog = false };
        birds.Add(view);
        birds.Add(new Flock
        {
            View = view, Circle = new(-6, 17, 42), Circling = 4, Ink = Lerp(Hex("#2F4A52"), time.Light.SkyUpper, 0.25f),
            Perches = [new(2.6f, 8.9f, 25.3f), new(3.3f, 9.1f, 25.6f), new(6.6f, 9.7f, 27), new(7.4f, 9.4f, 27.4f), new(8.8f, 8.4f, 27.5f), new(-3.9f, 2.6f, 20.3f)],
        });
        return yard;
    }

    /// <summary>Long tables, clean plates, flags overhead: everybody was about to come.</summary>
    private static void AddFeast(MeshBuilder solids)
    {
        MeshBuilder table = new();
        table.Box(new(0, 0.74f, 0), new(0.95f, 0.05f, 3.4f), Hex("#F4EDDC"));
        table.Face(new(0, 0.5f, 0), Hex("#E4DAC2"), new(0.48f, 0.76f, -1.7f), new(0.48f, 0.76f, 1.7f), new(0.5f, 0.42f, 1.7f), new(0.5f, 0.48f, -1.7f));
        table.Face(new(0, 0.5f, 0), Hex("#D9CDB2"), new(-0.48f, 0.76f, -1.71f), new(0.48f, 0.76f, -1.71f), new(0.5f, 0.45f, -1.71f), new(-0.46f, 0.5f, -1.71f));
        foreach (var z in (ReadOnlySpan<float>)[-1.5f, 1.5f])
            table.Box(new(0, 0.36f, z), new(0.7f, 0.72f, 0.07f), Hex("#8A6A4C"));
        for (var i = 0; i < 6; i++)
        {
            Vector3 at = new(i % 2 == 0 ? 0.28f : -0.28f, 0.775f, -1.35f + 0.54f * i);
            table.Loft(6, Hex("#7FB7B4"), new(0.77f, 0.0001f), new(0.771f, 0.0001f));
            table.Limb(at, at + new Vector3(0, 0.018f, 0), 0.1f, 0.13f, i == 4 ? Inks.Lantern : Hex("#7FB7B4"), 7);
        }

        table.Add(table.Part().Loft(6, Hex("#C8553A"), new(0, 0.07f), new(0.16f, 0.1f), new(0.26f, 0.045f), new(0.34f, 0.05f)), new(0.05f, 0.77f, -0.55f));
        for (var i = 0; i < 5; i++)
            table.Limb(
                new(0.05f, 1.08f, -0.55f), new(0.05f + 0.16f * MathF.Sin(i * 1.3f), 1.36f + 0.05f * (i % 2), -0.55f + 0.14f * MathF.Cos(i * 1.3f)), 0.008f,
                0.045f, i % 2 == 0 ? Inks.Lantern : Hex("#F6EEDC"), 4);
        // Beside the way: whoever fights walks past.
        solids.Add(table, new(-3.95f, 0, 15.4f), yaw: 5);
        solids.Add(Chair(), new(-3.2f, 0, 14.5f), yaw: -80).Add(Chair(), new(-3.2f, 0, 16.1f), yaw: -100).Add(Chair(), new(-3.5f, 0.22f, 12.3f), yaw: 40, pitch: 88);

        // Flags from the apple tree to a pole.
        solids.Limb(new(-4.4f, 0, 13), new(-4.3f, 5.3f, 13), 0.06f, 0.045f, Hex("#8A6A4C"), 5);
        Dressing.Garland(solids, new(-4.3f, 5.2f, 13), new(4.6f, 5.5f, 14.5f), 0.85f, 15);
        Dressing.Garland(solids, new(-4.3f, 5.2f, 13), new(3.9f, 7.6f, 25.2f), 1.0f, 15);
    }

    /// <summary>On both sides, where only a wide window looks.</summary>
    private static void AddOrchard(Scenery place, Daylight time)
    {
        var solids = place.Beside;
        foreach ((var x, var z, var size) in (ReadOnlySpan<(float, float, float)>)[
            (8.4f, 11.4f, 1.1f), (12.8f, 14, 1.4f), (15.5f, 20, 1.5f), (-9.4f, 10.4f, 1.2f), (-13.5f, 14.5f, 1.4f)
        ])
            AppleTree(solids, new(x, 0, z), size, (int)(z * 3));
        foreach (var at in (ReadOnlySpan<Vector3>)[new(5.9f, 0, 7), new(7.2f, 0, 7.3f), new(6.5f, 1.04f, 7.1f), new(-7.4f, 0, 7.6f)])
            solids.Add(Bale(), at, yaw: at.X * 9);
        Basket(solids, new(-6.2f, 0, 6.9f), 6);
        var chance = new Random(21);
        for (var i = 0; i < 26; i++)
        {
            float z = 2.6f + i * 5 % 13 * 0.9f, x = (i % 2 == 0 ? 1 : -1) * (4.6f + chance.NextSingle() * (1 + z * 0.8f));
            place.AddPatch(2, Lerp(time.Ground, time.Park, 0.6f), new(x, z), new(1.7f, 0.6f), chance);
            solids.Add(Dressing.Tuft(i), new(x, 0, z), scale: 0.3f + i % 4 * 0.08f);
        }
    }

    private static MeshBuilder Chair()
    {
        var mesh = new MeshBuilder();
        var wood = Hex("#B98A5A");
        mesh.Box(new(0, 0.45f, 0), new(0.42f, 0.045f, 0.42f), wood);
        foreach ((var x, var z) in (ReadOnlySpan<(float, float)>)[(-0.18f, -0.18f), (0.18f, -0.18f), (-0.18f, 0.18f), (0.18f, 0.18f)])
            mesh.Limb(new(x, 0, z), new(x * 0.94f, z < 0 ? 0.95f : 0.45f, z), 0.02f, 0.018f, wood.Dark(0.85f), 4);
        return mesh.Box(new(0, 0.86f, -0.18f), new(0.4f, 0.12f, 0.03f), wood).Box(new(0, 0.66f, -0.18f), new(0.36f, 0.07f, 0.025f), wood);
    }

    internal static void AppleTree(MeshBuilder mesh, Vector3 at, float size, int seed)
    {
        var chance = new Random(seed);
        var tree = mesh.Part();
        Color bark = Hex("#7A5A44"), crown = Hex("#6E9A4E");
        tree.Limb(Vector3.Zero, new(0.06f, 1.25f, 0), 0.14f, 0.09f, bark, 5).Limb(new(0.04f, 1, 0), new(-0.55f, 1.75f, 0.1f), 0.07f, 0.04f, bark, 4)
            .Limb(new(0.04f, 1.1f, 0), new(0.6f, 1.8f, -0.1f), 0.07f, 0.04f, bark, 4);
        tree.Ball(new(-0.5f, 2.0f, 0.1f), new Vector3(0.78f, 0.62f, 0.7f), crown.Dark(0.86f), 7, 4, 0.4f)
            .Ball(new(0.6f, 2.1f, -0.05f), new Vector3(0.8f, 0.66f, 0.72f), crown, 7, 4, 1.1f)
            .Ball(new(0.02f, 2.55f, 0.05f), new Vector3(0.85f, 0.66f, 0.78f), crown.Light(0.12f), 7, 4);
        for (var i = 0; i < 12; i++)
        {
            float x = -1.1f + 2.3f * chance.NextSingle(), y = 1.6f + (1.25f - 0.6f * MathF.Abs(x)) * chance.NextSingle();
            tree.Face(new(x, y, 1), i % 4 == 0 ? Inks.Lantern : Hex("#DE4A35"), Rim(new(x, y, -0.72f + 0.12f * MathF.Abs(x)), 0.065f));
        }

        // Its apples hang on the player's side.
        mesh.Add(tree, at, yaw: float.RadiansToDegrees(MathF.Atan2(at.X, at.Z)), scale: size);
    }

    private static Vector3[] Rim(Vector3 at, float radius) =>
    [
        .. Enumerable.Range(0, 6).Select(i => at + new Vector3(MathF.Sin(i * 1.047f) * radius, MathF.Cos(i * 1.047f) * radius, 0))
    ];

    private static MeshBuilder Ladder()
    {
        var mesh = new MeshBuilder();
        foreach (var x in (ReadOnlySpan<float>)[-0.2f, 0.2f])
            mesh.Limb(new(x * 1.2f, 0, 0), new(x, 2.7f, 0.5f), 0.026f, 0.022f, Hex("#C9A578"), 4);
        for (var i = 0; i < 7; i++)
            mesh.Box(new(0, 0.35f + i * 0.35f, 0.065f + i * 0.065f), new(0.42f, 0.035f, 0.035f), Hex("#B98A5A"));
        return mesh;
    }

    private static void Basket(MeshBuilder mesh, Vector3 at, int apples)
    {
        var basket = mesh.Part().Loft(7, Hex("#B08450"), new(0, 0.2f), new(0.16f, 0.25f) { Ink = Hex("#C9A060") }, new(0.26f, 0.28f));
        for (var i = 0; i < apples; i++)
            basket.Ball(new(0.13f * MathF.Sin(i * 2.2f), 0.29f, 0.13f * MathF.Cos(i * 2.2f)), 0.085f, i % 3 == 1 ? Inks.Lantern : Hex("#D8452F"), 5, 3);
        mesh.Add(basket, at);
    }

    /// <summary>It wears the clothes of somebody who walks about below.</summary>
    private static void Scarecrow(MeshBuilder mesh, Vector3 at)
    {
        var crow = mesh.Part();
        crow.Limb(Vector3.Zero, new(0, 2.1f, 0), 0.045f, 0.04f, Hex("#8A6A4C"), 4).Limb(new(-0.95f, 1.62f, 0), new(0.95f, 1.72f, 0), 0.035f, 0.035f, Hex("#8A6A4C"), 4);
        crow.Sheet(
            Hex("#C8553A"), new(-0.85f, 1.76f, -0.03f), new(0.85f, 1.84f, -0.03f), new(0.82f, 1.5f, -0.03f), new(0.28f, 1.46f, -0.03f),
            new(0.34f, 0.86f, -0.03f), new(-0.3f, 0.82f, -0.03f), new(-0.26f, 1.42f, -0.03f), new(-0.82f, 1.42f, -0.03f));
        crow.Ball(new(0, 2.08f, 0), 0.17f, Hex("#E2CFA0"), 6, 4).Loft(7, Hex("#8A6A3C"), new(2.16f, 0.36f), new(2.2f, 0.34f), new(2.22f, 0.17f), new(2.42f, 0.13f));
        mesh.Add(crow, at, yaw: -12, roll: 6);
    }

    private static MeshBuilder Bale()
    {
        var mesh = new MeshBuilder();
        mesh.Box(new(0, 0.52f, 0), new(1.15f, 1.04f, 1.5f), Hex("#DDB85F"), top: Hex("#EFCF7C"));
        return mesh.Box(new(0.28f, 0.53f, 0), new(0.06f, 1.07f, 1.53f), Hex("#A8823E")).Box(new(-0.28f, 0.53f, 0), new(0.06f, 1.07f, 1.53f), Hex("#A8823E"));
    }

    private static MeshBuilder Barn()
    {
        var mesh = new MeshBuilder { Grain = 0.03f };
        Color red = Hex("#B4503A"), white = Hex("#F3EAD6"), roof = Hex("#5E6A6C");
        mesh.Box(new(0, 2.3f, 0), new(9, 4.6f, 10), red);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            // A roof with a knee, as barns have.
            Vector2 eave = new(side * 4.9f, 4.3f), knee = new(side * 3.1f, 7.0f), ridge = new(0, 8.3f);
            mesh.Sheet(roof, new(eave.X, eave.Y, -5.5f), new(eave.X, eave.Y, 5.5f), new(knee.X, knee.Y, 5.5f), new(knee.X, knee.Y, -5.5f));
            mesh.Sheet(roof.Light(0.12f), new(knee.X, knee.Y, -5.5f), new(knee.X, knee.Y, 5.5f), new(ridge.X, ridge.Y, 5.5f), new(ridge.X, ridge.Y, -5.5f));
            mesh.Sheet(white, new(eave.X, eave.Y, 5.52f), new(knee.X, knee.Y, 5.52f), new(knee.X * 0.94f, knee.Y - 0.32f, 5.52f), new(eave.X * 0.95f, eave.Y - 0.14f, 5.52f));
            mesh.Sheet(white, new(knee.X, knee.Y, 5.52f), new(ridge.X, ridge.Y, 5.52f), new(ridge.X, ridge.Y - 0.32f, 5.52f), new(knee.X * 0.94f, knee.Y - 0.32f, 5.52f));
        }

        mesh.Face(new(0, 4, 0), red.Light(0.05f), new(-4.5f, 4.6f, 5), new(4.5f, 4.6f, 5), new(3.05f, 6.9f, 5), new(0, 8.2f, 5), new(-3.05f, 6.9f, 5));
        // Doors ajar, and dark inside.
        mesh.Face(new(0, 1, 0), Hex("#241E22"), new(-1.6f, 0, 5.03f), new(1.6f, 0, 5.03f), new(1.6f, 3.3f, 5.03f), new(-1.6f, 3.3f, 5.03f));
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var door = mesh.Part().Box(new(0.8f, 1.65f, 0), new(1.6f, 3.3f, 0.08f), red.Dark(0.86f));
            door.Box(new(0.8f, 3.2f, 0.05f), new(1.6f, 0.16f, 0.04f), white).Box(new(0.8f, 0.1f, 0.05f), new(1.6f, 0.16f, 0.04f), white)
                .Box(new(0.08f, 1.65f, 0.05f), new(0.16f, 3.3f, 0.04f), white).Box(new(1.52f, 1.65f, 0.05f), new(0.16f, 3.3f, 0.04f), white);
            door.Sheet(white, new(0.1f, 0.2f, 0.075f), new(0.3f, 0.2f, 0.075f), new(1.5f, 3.1f, 0.075f), new(1.3f, 3.1f, 0.075f));
            mesh.Add(door, new(side * 1.65f, 0, 5.06f), yaw: side > 0 ? -38 : 205);
        }

        mesh.Face(new(0, 5, 0), white, new(-0.75f, 5.2f, 5.04f), new(0.75f, 5.2f, 5.04f), new(0.75f, 6.7f, 5.04f), new(-0.75f, 6.7f, 5.04f));
        return mesh.Face(new(0, 5, 0), Hex("#2E2A30"), new(-0.6f, 5.3f, 5.06f), new(0.6f, 5.3f, 5.06f), new(0.6f, 6.55f, 5.06f), new(-0.6f, 6.55f, 5.06f));
    }

    private static MeshBuilder Mill()
    {
        var mesh = new MeshBuilder();
        mesh.Loft(8, Hex("#EDE4CE"), new(0, 2.6f), new(7.4f, 1.75f), new(7.8f, 1.95f) { Ink = Hex("#4E7F7A") }, new(9.8f, 0.2f));
        for (var i = 0; i < 4; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.PI / 2 + 0.5f);
            Vector3 hub = new(0, 8.1f, -2.4f), way = new(sin, cos, 0), side = new(cos, -sin, 0);
            mesh.Limb(hub, hub + way * 5.6f, 0.1f, 0.07f, Hex("#6E5A48"), 4);
            mesh.Sheet(Hex("#F6F0E0"), hub + way * 1.2f, hub + way * 5.5f, hub + way * 5.5f + side * 1.25f, hub + way * 1.2f + side * 1.25f);
        }

        return mesh;
    }

    /// <summary>Behind the fences the wheat stands in bands.</summary>
    private static void Wheat(MeshBuilder mesh, Daylight time)
    {
        for (var row = 0; row < 4; row++)
        {
            float z = 37 + row * 5;
            var ink = Lerp(Hex("#E2B752"), Hex("#C9953E"), row % 2 * 0.6f);
            Vector3 last = new(-34, 0.9f, z);
            for (var i = 1; i <= 24; i++)
            {
                Vector3 next = new(-34 + i * 2.9f, 0.85f + 0.22f * (i * 7 % 3), z);
                mesh.Face(new(0, 0, 200), ink, last with { Y = 0 }, next with { Y = 0 }, next, last);
                last = next;
            }
        }
    }

    private static void AddGround(Scenery place, Daylight time, Random chance, Mirror mirror, List<(MeshBuilder, Color)> mirrored)
    {
        Color meadow = Lerp(time.Ground, Lerp(time.Park, Hex("#7FB84E"), 0.4f), 0.85f), earth = Lerp(Hex("#C69468"), time.Ground, 0.14f);
        place.AddRectangle(0, meadow, -70, -12, 70, 120);
        for (var i = 0; i < 9; i++)
            place.AddPatch(
                1 + i % 2, i % 2 == 0 ? Lerp(meadow, Hex("#5F8A4E"), 0.35f) : Lerp(meadow, Hex("#E4D27A"), 0.25f),
                new((i % 3 - 1) * 7 + chance.NextSingle() * 3, 6 + i * 3.4f), new(3.4f, 1.5f), chance);
        place.AddPath(3, 5.4f, Lerp(earth, meadow, 0.45f), new(-0.2f, -8), new(-0.1f, 9), new(1.6f, 17), new(6.6f, 24.5f));
        place.AddPath(4, 4.5f, earth, new(-0.2f, -8), new(-0.1f, 9), new(1.6f, 17), new(6.6f, 24.5f));
        // Wheels have gone here for a hundred years.
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            place.AddPath(5, 0.34f, earth.Dark(0.87f), new(-0.2f + side * 0.95f, -8), new(-0.1f + side * 0.95f, 9), new(1.6f + side * 0.9f, 17), new(6.6f + side * 0.6f, 24.5f));
        for (var i = 0; i < 60; i++)
        {
            float z = 3 + 17 * chance.NextSingle(), x = (chance.NextSingle() < 0.5f ? -1 : 1) * (2.7f + chance.NextSingle() * z * 0.16f);
            var s = 0.045f;
            place.Solids.Face(
                new(x, 0, z + 1), i % 3 == 0 ? Hex("#FFFFFF") : i % 3 == 1 ? Hex("#F6C846") : Hex("#E86A52"), new(x - s, 0.13f, z), new(x, 0.2f, z),
                new(x + s, 0.13f, z), new(x, 0.07f, z));
        }

        mirror.AddPool(place, 6, [new(-1.75f, 5.0f), new(-0.5f, 4.7f), new(0.1f, 5.4f), new(-0.15f, 6.5f), new(-1.1f, 7.0f), new(-1.9f, 6.2f)], mirrored);
        mirror.AddPool(place, 6, [new(0.5f, 9.6f), new(1.7f, 9.3f), new(2.1f, 10.2f), new(1.2f, 11.4f), new(0.3f, 10.8f)], mirrored);
        mirror.AddPool(place, 6, [new(0.55f, 2.75f), new(1.15f, 2.6f), new(1.35f, 3.05f), new(0.85f, 3.45f)], mirrored);
    }

    private static void AddSky(SceneObject yard, Daylight time)
    {
        var mesh = new MeshBuilder { Grain = 0, Glow = 1 };
        var light = time.Light;
        Street.Hills(mesh, 900, 70, Lerp(light.Fog, time.Distance, 0.26f), 4);
        Street.Hills(mesh, 640, 30, Lerp(light.Fog, time.Distance, 0.45f), 9);
        Street.Hills(mesh, 420, 13, Lerp(Lerp(light.Fog, time.Distance, 0.55f), time.Park, 0.4f), 14);
        Color white = time.Name switch { "Day" => Lerp(light.Disc, White, 0.5f), "Dusk" => Lerp(light.SkyLower, light.Disc, 0.55f), _ => Lerp(light.SkyLower, light.Disc, 0.16f) },
            shade = Lerp(white, light.SkyUpper, 0.5f);
        Dressing.Cloud(mesh, -12, 14.5f, 14, 2.6f, white, 720);
        Dressing.Cloud(mesh, -9.5f, 14.1f, 19, 0.9f, shade, 700);
        Dressing.Cloud(mesh, 14, 21, 12, 2.1f, white, 720);
        Dressing.Cloud(mesh, 12, 20.7f, 16, 0.7f, shade, 700);
        Dressing.Cloud(mesh, -5, 25.5f, 9, 1.1f, Lerp(white, light.SkyTop, 0.35f), 720);
        yard.AddChild(new SceneObject("Horizon")).Add(new MeshView { Mesh = mesh.ToMesh("Horizon"), Fog = false, CastsShadow = false });
    }
}
