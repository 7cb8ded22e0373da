namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using static Ashmere.Content.Figures.Motion.Words;
using static Korvane.Engine.Color;

/// <summary>The same house twice, in the evening: as it is, and as it will be, with room for more.</summary>
internal static class HomeStage
{
    private static readonly LightPalette s_light = Daylight.Night.Light with
    {
        ToSun = new(-0.4f, 0.55f, -0.8f),
        Sun = Hex("#A8988C"),
        AmbientUp = new(0.36f, 0.44f, 0.52f),
        AmbientSide = new(0.32f, 0.34f, 0.42f),
        AmbientDown = new(0.36f, 0.26f, 0.22f),
    };

    public static UiNode Create()
    {
        var place = new Scenery("Homes");
        place.AddRectangle(0, Hex("#3F665C"), -90, -30, 90, 160);
        place.AddPath(1, 2.6f, Hex("#8F8C74"), new(-30, -4.4f), new(-6, -3.6f), new(2, -3.4f), new(30, -4.6f));
        foreach (var x in (ReadOnlySpan<float>)[-3.8f, 1.3f])
            place.Ground(2).Ground(Hex("#C9A25A"), 0, new(x - 0.6f, 0), new(x + 0.6f, 0), new(x + 1.44f, -3.6f), new(x - 1.44f, -3.6f));
        var solids = place.Solids;
        solids.Add(Home(isGrown: false), new(-3.1f, 0, 0));
        for (var i = 0; i < 12; i++)
            solids.Add(
                i % 4 == 1 ? Props.RoundTree(Hex("#4F7F62"), i) : Props.Fir(Hex("#3D6A5A")), new(-13 + i * 2.4f, 0, 9 + i * 5 % 7), yaw: i * 50,
                scale: 1.3f + i % 4 * 0.35f);
        var chance = new Random(2);
        for (var i = 0; i < 90; i++)
        {
            float x = (chance.NextSingle() - 0.5f) * 13, z = -2 - chance.NextSingle() * 9, high = 0.12f + chance.NextSingle() * 0.24f;
            if (MathF.Abs(z + 3.6f) > 1.5f)
                solids.Limb(new(x, 0, z), new(x + (chance.NextSingle() - 0.5f) * 0.14f, high, z), 0.028f, 0.005f, Hex(i % 4 == 0 ? "#9A9A5A" : "#2F5A4C"), 3);
        }

        var stage = new SceneObject("HomeStage") { Transform = { LocalPosition = new(4800, 0, 0) } };
        stage.AddChild(place.ToObject());
        var grown = stage.AddChild(new SceneObject("Grown") { Transform = { LocalPosition = new(2, 0, 0) } });
        grown.Add(new MeshView { Mesh = AddLanterns(Home(isGrown: true)).ToMesh("Grown") });
        grown.Add(new Growing());
        foreach ((var name, var x, var z, var yaw, var pose) in (ReadOnlySpan<(string, float, float, float, Movement)>)
            [
                ("Vossel", -2.2f, -1.3f, 160, Stand(1)), ("Maren", -5.1f, -1.6f, 140, Stand(-1)), ("Ottilie", 0.3f, -1.5f, 170, Cheer(1)), ("Joachim", 2.5f, -1.5f, 205, Stand(1)),
                ("Suri", 3.5f, -1.9f, 150, Stand(-1)), ("Imre", 4.9f, -1.3f, 200, Cheer(-1)), ("Oona", -0.75f, -1.9f, 150, Stand(1)),
            ])
            stage.AddChild(ResultStages.Posed(name, new(x, 0, z), yaw, pose));
        return Filmed.Outdoors(stage, s_light, new(0, 4.2f, -26.5f), 6.5f, 44, new(-0.022f, 0.874f), 0.059f, 0.64f);
    }

    private static MeshBuilder Home(bool isGrown)
    {
        var high = isGrown ? 5 : 2.7f;
        var frame = Hex("#6B4B38");
        var home = House(3.6f, high, 2.1f, 4, "#EAD9B8", "#2F7A78").Box(new(-0.7f, 0.98f, -0.03f), new(1.12f, 2, 0.1f), frame);
        home.Glow = 1;
        home.Box(new(-0.7f, 0.95f, -0.08f), new(0.9f, 1.86f, 0.06f), Inks.Lantern);
        home.Glow = 0;
        home.Box(new(-0.7f, 0.05f, -0.5f), new(1.4f, 0.1f, 0.8f), Hex("#8C8A7C"));
        AddWindow(home, new(0.85f, 1.45f, -0.02f), 0.9f, 0.9f);
        AddWindow(home, new(0, high + 0.55f, -0.02f), 0.62f, 0.62f);
        home.Box(new(1.1f, high + 1, 2.4f), new(0.5f, 2, 0.5f), Hex("#A8553A"));
        if (!isGrown)
            return home;
        AddWindow(home, new(-0.85f, 3.7f, -0.02f), 0.8f, 0.95f);
        AddWindow(home, new(0.85f, 3.7f, -0.02f), 0.8f, 0.95f);
        home.Box(new(0, 2.66f, -0.06f), new(3.7f, 0.14f, 0.2f), Hex("#C8553A"));
        var wing = House(2, 2.3f, 1.1f, 3, "#D9C49C", "#C8553A");
        AddWindow(wing, new(0, 1.3f, -0.02f), 0.95f, 0.95f);
        home.Add(wing, new(2.75f, 0, 0.5f)).Limb(new(-1.7f, 5, 0.4f), new(-1.7f, 8.6f, 0.4f), 0.05f, 0.04f, Inks.Wood, 5);
        return home.Sheet(Inks.Ember, new(-1.7f, 8.55f, 0.4f), new(-3.1f, 8.35f, 0.4f), new(-3.1f, 7.6f, 0.4f), new(-1.7f, 7.7f, 0.4f));
    }

    /// <summary>It faces the camera, its foot at the origin.</summary>
    private static MeshBuilder House(float wide, float high, float roof, float deep, string wall, string tiles)
    {
        var mesh = new MeshBuilder { Grain = 0.03f };
        Color walls = Hex(wall), ink = Hex(tiles);
        mesh.Box(new(0, high / 2, deep / 2), new(wide, high, deep), walls);
        mesh.Face(new(0, high, deep / 2), walls, new(-wide / 2, high, 0), new(wide / 2, high, 0), new(0, high + roof, 0));
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            // A thick roof that stands out over the front.
            Vector3 top = new(0, high + roof + 0.12f, -0.35f), eave = new(side * (wide / 2 + 0.4f), high - 0.3f, -0.35f), back = new(0, 0, deep + 0.7f), thick = new(0, -0.2f, 0);
            mesh.Face(new(0, high, deep / 2), ink, top, eave, eave + back, top + back);
            mesh.Face(new(0, high, deep / 2), ink.Dark(0.75f), top, eave, eave + thick, top + thick * 1.3f);
        }

        return mesh;
    }

    private static void AddWindow(MeshBuilder mesh, Vector3 at, float wide, float high)
    {
        var frame = Hex("#6B4B38");
        mesh.Box(at, new(wide + 0.16f, high + 0.16f, 0.06f), frame);
        mesh.Glow = 1;
        mesh.Box(at - new Vector3(0, 0, 0.04f), new(wide, high, 0.06f), Hex("#FFD98A"));
        mesh.Glow = 0;
        mesh.Box(at - new Vector3(0, 0, 0.08f), new(0.05f, high, 0.04f), frame).Box(at - new Vector3(0, 0, 0.08f), new(wide, 0.05f, 0.04f), frame);
    }

    /// <summary>Between the pole and the gable.</summary>
    private static MeshBuilder AddLanterns(MeshBuilder mesh)
    {
        Vector3 from = new(2.7f, 3.5f, -0.6f), to = new(-1.9f, 3.3f, -0.5f);
        for (var i = 0; i < 7; i++)
        {
            mesh.Limb(At(i), At(i + 1), 0.012f, 0.012f, Inks.Gun, 3);
            if (i > 0)
                mesh.Add(new MeshBuilder { Glow = 1 }.Ball(Vector3.Zero, 0.13f, Hex(i % 2 == 0 ? "#FF9A4A" : "#FFD98A"), 7, 5), At(i) - new Vector3(0, 0.14f, 0));
        }

        return mesh;

        Vector3 At(int number) => Vector3.Lerp(from, to, number / 7f) - new Vector3(0, 0.55f * MathF.Sin(number / 7f * MathF.PI), 0);
    }

    private static Movement Stand(float side) => (body, time, _) =>
    {
        var breath = Wave(time + side * 0.2f);
        body.Hips(new(0.005f * breath, -0.012f, 0), yaw: 4 * side);
        body.Turn(Bone.Chest, 0.6f * breath, -3 * side, side);
        body.Turn(Bone.Head, 0, 12 * side + 5 * breath, 3 * side);
        body.Foot(0, new(0.04f, 0, -0.03f), yaw: 16);
        body.Foot(3, new(-0.03f, 0, 0.05f), yaw: -14);
        body.Hand(0, new(0.26f, 0.9f, 0.08f), Angles.ToRotation(-8, 0));
        body.Hand(3, new(-0.2f, 1.04f, 0.1f), Angles.ToRotation(0, 70));
    };

    private static Movement Cheer(float side) => (body, time, _) => Cheering.Raise(body, time, side);
}
