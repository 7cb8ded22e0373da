namespace Ashmere.Content.Screens;

using static Korvane.Engine.Color;

/// <summary>What each mission of the campaign was about stands beside the road, in the order of its milestones.</summary>
internal static class RoadSights
{
    private static readonly Color s_wall = Hex("#B98A72"), s_roof = Hex("#5B4350"), s_wood = Hex("#7A5A48"), s_stone = Hex("#A79C90"), s_white = Hex("#EFE2C6"),
        s_red = Hex("#C8553A"), s_light = Hex("#FFE2A0");

    /// <summary>Where it stands from its milestone, and what it is.</summary>
    private static readonly (Vector3 Place, Func<MeshBuilder> Build)[] s_sights =
    [
        // Lamps along the shore
        (new(0.6f, 0, 5), () => Props.Lantern().Add(Props.Lamp(true), new(0.9f, 0, 0), scale: 1.1f)),
        (new(0.6f, 0, 4.6f), () => House("#A8533C", "#5B4350", 4.4f, 3.6f, 2.5f, 2.1f)),
        (new(0.4f, 0, 1.4f), Toll),
        (new(0.8f, 0, 7), () => House("#9DB0A2", "#3F6E70", 4, 5, 2.2f, 1.9f, lit: 1)),
        (new(0.4f, 0, 3), Chest),
        // The low bell
        (new(0.2f, -1.5f, 19), Church),
        (new(0.4f, 0, 4.4f), Orchard),
        (new(0.6f, 0, 5.2f), Lighthouse),
        (new(0.4f, 0, 4.8f), () => House("#8E4A3A", "#3F4A4E", 5, 4, 2.8f, 2.4f)),
        (new(0.6f, 0, 6.4f), () => House("#8C7A86", "#3E4A60", 5, 4, 3, 1.8f, lit: 1)),
        (new(0.4f, 0, 3), Chest),
        // High water
        (new(0.4f, 0, 7), Sluice),
        (new(0.4f, 0, 4), Choir),
        (new(0.4f, 0, 8), Weir),
        (new(0.4f, 0, 4), Lamplighters),
        (new(0.4f, -0.3f, 12), Wreck),
        (new(0.4f, 0, 5), HalfSun),
        (new(0.4f, 0, 3), Chest),
        // The far shore
        (new(0.4f, 0, 7), Pier),
        (new(0.4f, 0, 5), Kitchen),
        (new(0.4f, 0, 24), BayStage.Ship),
        (new(0.4f, 0, 5), Bell),
        (new(0.2f, 0, 7), () => TwoLights(3.6f)),
        (new(0.4f, 0, 3), Chest),
        (new(0.4f, 0, 3), () => Props.Waystone(s_white)),
    ];

    public static int Count => s_sights.Length;

    /// <summary>One shore answers the other.</summary>
    public static MeshBuilder TwoLights(float apart) => Lighthouse().Add(Lighthouse(), new(apart, 0, 5));

    public static MeshBuilder Build(float step)
    {
        var sights = new MeshBuilder();
        for (var i = 0; i < s_sights.Length; i++)
            sights.Add(s_sights[i].Build(), s_sights[i].Place + new Vector3(i * step, 0, 0));
        return sights;
    }

    private static MeshBuilder House(string wall, string roof, float width, float depth, float height, float roofHeight, float lit = 0.4f) =>
        new MeshBuilder().Add(
            new HouseLook(Hex(wall), Hex(roof)) { Width = width, Depth = depth, Height = height, RoofHeight = roofHeight, Lit = lit, Seed = (int)(width * 3 + height) }.Build(),
            Vector3.Zero, yaw: 172);

    private static MeshBuilder Chest() => new MeshBuilder().Add(MapStructures.Stash(), Vector3.Zero, yaw: 12, scale: 0.16f);

    private static MeshBuilder Toll()
    {
        var gate = new MeshBuilder().Limb(Vector3.Zero, new(0, 1.3f, 0), 0.12f, 0.1f, s_wood, 6).Limb(new(0, 1.2f, 0), new(2.1f, 3.2f, 0), 0.07f, 0.05f, s_white, 5);
        for (var i = 1; i < 4; i++)
            gate.Box(new Vector3(0, 1.2f, 0) + new Vector3(2.1f, 2, 0) * (i * 0.25f), new(0.3f, 0.3f, 0.16f), s_red);
        return gate.Add(House("#7C8A86", "#5B4350", 1.8f, 1.8f, 1.9f, 1), new(-1.6f, 0, 1.2f));
    }

    public static MeshBuilder Church()
    {
        var tower = new MeshBuilder().Box(new(0, 2.2f, 0), new(2.1f, 6.4f, 2.1f), s_wall).Loft(4, s_roof, new(5.4f, 1.75f), new(9.2f, 0.04f))
            .Box(new(0, 4.1f, -1.06f), new(0.8f, 1.2f, 0.06f), Hex("#2C2A30"));
        return new MeshBuilder().Add(tower, Vector3.Zero, yaw: 12, scale: 1.3f)
            .Add(new HouseLook(s_wall, s_roof) { Width = 3.6f, Depth = 5, Height = 1.2f, RoofHeight = 2.3f, Seed = 3 }.Build(), new(-3.4f, 0.6f, 3.5f), yaw: 84, scale: 1.3f);
    }

    private static MeshBuilder Orchard()
    {
        var orchard = new MeshBuilder();
        (float X, float Z, float Scale)[] trees = [(-1.7f, 0, 1.12f), (0.5f, 1.4f, 1.3f), (2.1f, -0.3f, 1.05f), (-0.2f, -1.1f, 0.9f)];
        for (var i = 0; i < trees.Length; i++)
        {
            var tree = Props.RoundTree(Hex("#6F9A5C"), i);
            for (var k = 0; k < 9; k++)
            {
                (var sin, var cos) = MathF.SinCos(k * 2.4f);
                tree.Ball(new(cos * 0.95f, 2 + 0.5f * MathF.Sin(k * 1.7f), sin * 0.9f), 0.085f, Inks.Rot, 5, 3);
            }

            orchard.Add(tree, new(trees[i].X, 0, trees[i].Z), yaw: i * 50, scale: trees[i].Scale);
        }

        return orchard;
    }

    private static MeshBuilder Lighthouse()
    {
        var tower = new MeshBuilder().Loft(10, s_white, new(0, 1.5f), new(2.2f, 1.32f)).Loft(10, s_red, new(2.2f, 1.32f), new(4.2f, 1.14f))
            .Loft(10, s_white, new(4.2f, 1.14f), new(6.2f, 0.98f))
            .Loft(10, Hex("#33424A"), new(6.2f, 1.25f), new(6.42f, 1.25f)).Loft(10, s_red, new(7.4f, 0.95f), new(8.2f, 0.05f))
            .Box(new(0, 0.9f, -1.48f), new(0.8f, 1.7f, 0.2f), Hex("#4A3A34"));
        tower.Glow = 1;
        return new MeshBuilder().Add(tower.Loft(10, Inks.Lantern, new(6.42f, 0.72f), new(7.4f, 0.72f)), Vector3.Zero, yaw: 14);
    }

    public static MeshBuilder Sluice()
    {
        var gate = new MeshBuilder();
        foreach (var x in (ReadOnlySpan<float>)[-1.9f, 0, 1.9f])
            gate.Box(new(x, 1.6f, 0), new(0.5f, 3.2f, 0.7f), s_stone);
        return gate.Box(new(0, 3.3f, 0), new(4.8f, 0.3f, 0.9f), s_wood).Box(new(-0.95f, 1, 0.1f), new(1.4f, 2, 0.2f), Hex("#3E5560"))
            .Box(new(0.95f, 1.9f, 0.1f), new(1.4f, 2, 0.2f), Hex("#3E5560"));
    }

    /// <summary>A bandstand, with a bench for whoever listens.</summary>
    private static MeshBuilder Choir()
    {
        var stand = new MeshBuilder().Loft(8, s_white, new(0, 1.9f), new(0.5f, 1.9f)).Loft(8, Hex("#3E9C95"), new(3, 2.2f), new(4.2f, 0.1f));
        for (var i = 0; i < 8; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.Tau / 8);
            stand.Limb(new(cos * 1.7f, 0.5f, sin * 1.7f), new(cos * 1.7f, 3, sin * 1.7f), 0.07f, 0.07f, s_white, 5);
        }

        return stand;
    }

    public static MeshBuilder Weir()
    {
        var weir = new MeshBuilder();
        for (var i = 0; i < 7; i++)
            weir.Limb(new(-2.1f + i * 0.7f, -0.2f, 0), new(-2.1f + i * 0.7f, 1.1f + i % 3 * 0.3f, 0), 0.16f, 0.13f, s_wood.Dark(0.85f + i % 2 * 0.15f), 6);
        return weir.Box(new(0, 0.7f, 0.2f), new(4.8f, 0.2f, 0.12f), s_wood);
    }

    private static MeshBuilder Lamplighters() => new MeshBuilder().Add(Props.Lamp(true), new(-1.4f, 0, 0), yaw: 40, scale: 0.9f)
        .Add(Props.Lamp(true), new(0, 0, 1.2f), yaw: 90).Add(Props.Lamp(true), new(1.5f, 0, 0), yaw: 150, scale: 0.9f)
        .Limb(new(-0.9f, 0, -0.4f), new(-1.35f, 2.6f, -0.1f), 0.05f, 0.05f, s_wood, 4).Limb(new(-0.5f, 0, -0.4f), new(-0.95f, 2.6f, -0.1f), 0.05f, 0.05f, s_wood, 4);

    /// <summary>Its bow alone is above the water.</summary>
    private static MeshBuilder Wreck() => new MeshBuilder().Add(
        new MeshBuilder().Box(new(0, 0.6f, 0), new(5, 1.8f, 1.8f), s_roof, taper: 1.2f).Limb(new(0.6f, 1.4f, 0), new(0.6f, 6, 0), 0.12f, 0.07f, s_wood, 6), Vector3.Zero, roll: 24);

    private static MeshBuilder Pier()
    {
        var pier = new MeshBuilder().Box(new(0, 0.5f, 5), new(2, 0.2f, 12), s_wood);
        for (var i = 0; i < 8; i++)
            pier.Limb(new(i % 2 * 2 - 1, -0.4f, i / 2 * 3.4f - 0.6f), new(i % 2 * 2 - 1, 1.3f, i / 2 * 3.4f - 0.6f), 0.16f, 0.14f, s_wood.Dark(0.85f), 6);
        return pier.Add(Props.Lamp(true), new(0, 0.6f, 10));
    }

    /// <summary>A cook came with the ship.</summary>
    private static MeshBuilder Kitchen()
    {
        var kitchen = new MeshBuilder().Add(Covers.Crates().Whole, new(1.7f, 0, 0.4f), yaw: 14)
            .Loft(9, Inks.Gun, new(0.7f, 0.4f), new(0.9f, 0.62f), new(1.5f, 0.66f)).Loft(9, s_light, new(1.5f, 0.58f), new(1.52f, 0.58f));
        for (var i = 0; i < 3; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.Tau / 3);
            kitchen.Limb(new(cos * 1.2f, 0, sin * 1.2f), new(0, 2.7f, 0), 0.06f, 0.05f, s_wood, 5);
        }

        return kitchen.Limb(new(0, 2.6f, 0), new(0, 1.4f, 0), 0.03f, 0.03f, Inks.Gun, 4);
    }

    private static MeshBuilder Bell() => new MeshBuilder().Limb(new(-1.5f, 0, 0), new(-1.1f, 3.4f, 0), 0.14f, 0.12f, s_wood, 6)
        .Limb(new(1.5f, 0, 0), new(1.1f, 3.4f, 0), 0.14f, 0.12f, s_wood, 6).Box(new(0, 3.4f, 0), new(3, 0.3f, 0.3f), s_wood)
        .Loft(10, Hex("#C79A4A"), new(1.5f, 0.86f), new(1.7f, 0.74f), new(2.6f, 0.5f), new(3, 0.16f)).Ball(new(0, 1.4f, 0), 0.18f, Inks.Gun);

    private static MeshBuilder HalfSun()
    {
        var sign = new MeshBuilder().Limb(new(-1.6f, 0, 0), new(-1.6f, 2.2f, 0), 0.12f, 0.12f, s_wood, 6)
            .Limb(new(1.6f, 0, 0), new(1.6f, 2.2f, 0), 0.12f, 0.12f, s_wood, 6).Box(new(0, 2.2f, 0), new(3.8f, 0.3f, 0.3f), s_wood);
        sign.Glow = 1;
        for (var i = 0; i < 8; i++)
        {
            (var s0, var c0) = MathF.SinCos(i * MathF.PI / 8);
            (var s1, var c1) = MathF.SinCos((i + 1) * MathF.PI / 8);
            sign.Sheet(s_light, new(0, 2.36f, -0.02f), new(c0 * 1.4f, 2.36f + s0 * 1.4f, -0.02f), new(c1 * 1.4f, 2.36f + s1 * 1.4f, -0.02f));
        }

        return sign;
    }
}
