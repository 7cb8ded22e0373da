namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using static Korvane.Engine.Color;

/// <summary>Two who sit on the roof of the boathouse at night and watch the lamps along the shore come on.</summary>
internal static class BayStage
{
    private const float Turn = 2.7f;

    private static readonly Vector3 s_eye = new(0.3f, 5.1f, -8.8f);

    /// <summary>Where lamps stand, from the nearest on. No chapter has more missions.</summary>
    private static readonly (Vector2 Place, float Scale)[] s_lamps =
        [(new(3.9f, 9), 1), (new(5.9f, 22), 1.34f), (new(4.2f, 42), 1.68f), (new(-11, 62), 2.02f), (new(-3.6f, 57), 1.9f), (new(-21, 66), 2.1f)];

    private static readonly Vector2[] s_edge = [new(2.6f, -6), new(3.4f, 5), new(4.6f, 14), new(6, 26), new(4, 40), new(-3, 54), new(-16, 62), new(-36, 66), new(-90, 68)];

    /// <param name="lamps">Each with its light and that on the water.</param>
    /// <param name="sights">What later chapters add: a house with all its windows lit, a ship that answers, and two lighthouses.</param>
    public static UiNode Create(out List<(SceneObject Post, SceneObject Light)> lamps, out List<SceneObject> sights)
    {
        var time = Daylight.Night;
        var stage = ChapterStages.Stage("BayStage", 13);
        // It looks a little to the right.
        var bay = stage.AddChild(new SceneObject("Bay") { Transform = { LocalRotation = Angles.ToRotation(0, -Turn) } });
        var lake = new MeshBuilder { Grain = 0 }.Ground(time.Water, 0, new(-200, -12), new(200, -12), new(200, 236), new(-200, 236));
        Show(lake, "Lake", groundOrder: 1);
        Show(Shore(time), "Shore");
        Show(Roof(), "Roof");
        ChapterStages.Show(bay, ChapterStages.Hills("#1F4A57", "#1A3F4C", "#153440"), "Hills");
        foreach ((var name, var x, var yaw) in (ReadOnlySpan<(string, float, float)>)[(Heroes.Player, -0.62f, 8), ("Vossel", 0.34f, -6)])
            bay.AddChild(ResultStages.Posed(name, new(x, 2.82f, -0.96f), yaw, (body, seconds, _) => Sit(body, seconds, x < 0 ? 1 : -1)));
        lamps = [.. s_lamps.Select(lamp => (Post(bay, lamp.Place, lamp.Scale), Light(bay, time, lamp.Place, lamp.Scale)))];
        sights = [AddSight(bay, Ballroom(), new(9, 0.2f, 66)), AddSight(bay, Ship(), new(-4.6f, 0, 34)), AddSight(bay, RoadSights.TwoLights(7.1f), new(-6.2f, 0, 50))];
        return Filmed.Outdoors(stage, time.Light with { ToSun = new(-0.4f, 0.6f, -0.6f) }, s_eye, 4.7f, 44, new(-0.154f, 0.666f), 0.0755f, 0.55f);

        void Show(MeshBuilder mesh, string name, int groundOrder = 0) =>
            bay.AddChild(new SceneObject(name)).Add(new MeshView { Mesh = mesh.ToMesh("Bay" + name), GroundOrder = groundOrder, CastsShadow = false });
    }

    private static MeshBuilder Shore(Daylight time)
    {
        var shore = new MeshBuilder();
        Color grass = Lerp(time.Ground, time.Park, 0.6f), path = Lerp(time.Road, time.Ground, 0.4f);
        for (var i = 1; i < s_edge.Length; i++)
        {
            (var from, var to, Vector2 aside) = (s_edge[i - 1], s_edge[i], new(1.6f, 0.8f));
            shore.Ground(path, 0.14f, from, to, to + new Vector2(60, 30), from + new Vector2(60, 10));
            shore.Ground(grass, 0.2f, from + aside, to + aside, to + new Vector2(60, 30), from + new Vector2(60, 10));
        }

        var chance = new Random(5);
        for (var i = 0; i < 26; i++)
        {
            var at = s_edge[1 + i % 6] + new Vector2(5.5f + chance.NextSingle() * 16, 4 + chance.NextSingle() * 12);
            shore.Add(i % 3 == 0 ? Props.RoundTree(Hex("#3F6A58"), i) : Props.Fir(Hex("#35604F")), new(at.X, 0.2f, at.Y), yaw: i * 50, scale: 1.5f + chance.NextSingle());
        }

        return shore;
    }

    private static SceneObject Post(SceneObject bay, Vector2 place, float scale)
    {
        var post = new MeshBuilder().Limb(Vector3.Zero, new(0, 2.6f, 0), 0.09f, 0.07f, Inks.Gun, 6)
            .Box(new(0, 2.86f, 0), new(0.4f, 0.48f, 0.4f), Hex("#2C4450")).Box(new(0, 3.16f, 0), new(0.56f, 0.1f, 0.56f), Inks.Gun);
        return AddSight(bay, new MeshBuilder().Add(post, Vector3.Zero, scale: scale), new(place.X, 0.2f, place.Y));
    }

    private static SceneObject Light(SceneObject bay, Daylight time, Vector2 place, float scale)
    {
        var light = bay.AddChild(new SceneObject("Light"));
        var head = new Vector3(place.X, 0.2f + 2.86f * scale, place.Y);
        var shine = new MeshBuilder { Grain = 0, Glow = 1 };
        shine.Box(head, new Vector3(0.42f, 0.5f, 0.42f) * scale, Hex("#FFE2A0"));
        for (var k = 1; k < 9; k++)
        {
            var bar = Vector2.Lerp(place, new(s_eye.X, s_eye.Z), k * 0.075f);
            float wide = bar.Y * 0.05f * (1 + k % 3 * 0.4f) + 0.2f, deep = bar.Y * 0.022f + 0.06f;
            if (bar.X < 2.4f || bar.Y > 12)
                shine.Ground(
                    Lerp(Hex("#FFC552"), time.Water, k * 0.09f), 0.02f, bar + new Vector2(-wide, 0), bar + new Vector2(wide, 0), bar + new Vector2(wide, deep),
                    bar + new Vector2(-wide, deep));
        }

        light.Add(new MeshView { Mesh = shine.ToMesh("Shine"), CastsShadow = false });
        light.AddChild(Air.Shine(Colors.Lantern, 1.9f * scale, 0.6f)).Transform.LocalPosition = head;
        return light;
    }

    private static MeshBuilder Roof()
    {
        var roof = new MeshBuilder();
        for (var i = 0; i < 7; i++)
            roof.Box(new(-0.2f, 3 - i * 0.24f, -1.24f - i * 0.46f), new(6.4f, 0.3f, 0.52f), Hex(i % 2 == 0 ? "#6A4A4C" : "#7A5450"));
        return roof.Box(new(-0.2f, 3.2f, -1), new(6.5f, 0.12f, 0.3f), Hex("#4E3A40"));
    }

    private static void Sit(Stance body, float time, float side)
    {
        var breath = Words.Wave(time);
        body.Hips(new(0, -0.48f, 0), -6);
        body.Turn(Bone.Spine, 4);
        body.Turn(Bone.Chest, 4 + breath, 0, 2 * side);
        body.Turn(Bone.Head, -4 - breath, 10 * side, 5 * side);
        body.Foot(0, new(0.04f, -0.2f, 0.5f), yaw: 8);
        body.Foot(3, new(-0.04f, -0.2f, 0.46f), yaw: -8);
        body.Hand(0, new(0.3f, 0.5f, -0.06f), Angles.ToRotation(60, 0));
        body.Hand(3, new(-0.3f, 0.5f, -0.06f), Angles.ToRotation(60, 0));
    }

    private static SceneObject AddSight(SceneObject bay, MeshBuilder mesh, Vector3 place)
    {
        var sight = bay.AddChild(new SceneObject("Sight") { Transform = { LocalPosition = place } });
        sight.Add(new MeshView { Mesh = mesh.ToMesh("Sight"), CastsShadow = false });
        return sight;
    }

    private static MeshBuilder Ballroom()
    {
        var house = new HouseLook(Hex("#7C6A78"), Hex("#3A3446")) { Width = 18, Depth = 8, Height = 6.5f, RoofHeight = 3, Lit = 1, Seed = 4 }.Build();
        var hall = new MeshBuilder().Add(house, Vector3.Zero, yaw: 180);
        hall.Glow = 1;
        for (var i = 0; i < 6; i++)
            hall.Box(new(-7 + i * 2.8f, 2.7f, -4.1f), new(1.5f, 3.6f, 0.1f), Hex("#FFE2A0"));
        return hall;
    }

    public static MeshBuilder Ship()
    {
        Color hull = Hex("#4A3A44"), sail = Hex("#8FA3A8");
        var ship = new MeshBuilder().Box(new(0, 0.9f, 0), new(9, 1.8f, 3), hull, taper: 1.16f).Limb(new(0, 1.8f, 0), new(0, 11, 0), 0.16f, 0.1f, hull, 6)
            .Sheet(sail, new(0.2f, 10.4f, 0), new(4.8f, 3, 0), new(0.2f, 3, 0)).Sheet(sail, new(-0.2f, 9.4f, 0), new(-4, 3, 0), new(-0.2f, 3, 0));
        ship.Glow = 1;
        return ship.Box(new(0, 11.2f, 0), new(0.7f, 0.7f, 0.7f), Hex("#FFE2A0")).Box(new(-3.4f, 2.4f, 0), new(0.6f, 0.7f, 0.6f), Hex("#FFE2A0"))
            .Box(new(3.6f, 2.4f, 0), new(0.6f, 0.7f, 0.6f), Hex("#FFE2A0"));
    }
}
