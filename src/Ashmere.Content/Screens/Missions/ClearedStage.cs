namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Portraits;
using static Korvane.Engine.Color;

/// <summary>A place after the big clean: windows open, bedding out, and what grew inside on a barrow.</summary>
internal static class ClearedStage
{
    /// <summary>It reaches as far beyond the upper edge of the screen as the yard goes on below the house.</summary>
    public const float Height = 2460;

    private static readonly Shot s_shot = new(new(0.2f, 1.9f, -11), new(0.2f, 2.546f, 0), 54.45f);
    private static readonly LightPalette s_light = Daylight.Day.Light with { ToSun = new(-0.55f, 0.62f, -0.5f) };
    private static readonly Color s_grass = Color.Lerp(Daylight.Day.Ground, Daylight.Day.Park, 0.45f);

    /// <summary>The stage as a picture on a canvas, to be laid over a sky.</summary>
    /// <param name="site">What shows for an infested site.</param>
    /// <param name="camp">What shows for a raiders' camp.</param>
    public static UiNode Create(out SceneObject site, out SceneObject camp)
    {
        var stage = new SceneObject("ClearedStage") { Transform = { LocalPosition = new(2500, 0, 0) } };
        var ground = new Scenery("Yard");
        ground.AddRectangle(0, s_grass, -80, -14, 80, 140);
        ground.AddPath(1, 1.7f, Color.Lerp(Daylight.Day.Road, Daylight.Day.Ground, 0.6f), new(-0.95f, 2), new(-0.9f, 0), new(-0.3f, -3), new(0.6f, -10));
        for (var i = 0; i < 2; i++)
            stage.AddChild(new SceneObject("Ground")).Add(new MeshView { Mesh = ground.Ground(i).ToMesh("Yard"), GroundOrder = i + 1, CastsShadow = false });
        stage.AddChild(new SceneObject("Hills")).Add(new MeshView { Mesh = ChapterStages.Hills("#B9D2BE", "#9CC0AE", "#7FAE9E").ToMesh("YardHills"), CastsShadow = false });
        stage.AddChild(new SceneObject("Garden")).Add(new MeshView { Mesh = Garden().ToMesh("Garden") });
        stage.AddChild(site = new SceneObject("House")).Add(new MeshView { Mesh = House().ToMesh("AiredHouse") });
        stage.AddChild(camp = new SceneObject("Camp")).Add(new MeshView { Mesh = Camp().ToMesh("AiredCamp") });
        AddHero(stage, new(-0.5f, 0, -0.7f), 196);
        return Filmed.Create(stage, s_shot, s_light, far: 260);
    }

    private static MeshBuilder House()
    {
        Color wall = Hex("#B9B8A0"), frame = Hex("#F3EBDA");
        var mesh = new MeshBuilder();
        mesh.Add(new HouseLook(wall, Hex("#7A5A4E")) { Width = 4.7f, Depth = 6, Height = 2.9f, RoofHeight = 2.5f, Seed = 2 }.Build(), new(0.3f, 0, 5.2f), yaw: 180);
        // A front of its own, with everything open.
        mesh.Face(new(0.3f, 3, 5), wall, new(-2.1f, 2.86f, 1.99f), new(2.7f, 2.86f, 1.99f), new(0.3f, 5.3f, 1.99f));
        mesh.Box(new(0.3f, 1.45f, 1.98f), new(4.7f, 2.9f, 0.08f), wall);
        mesh.Box(new(-0.95f, 1.05f, 1.93f), new(1.1f, 2.1f, 0.06f), Hex("#3A3230"));
        mesh.Add(
            new MeshBuilder().Box(new(0.5f, 1.02f, 0), new(1, 2.04f, 0.06f), Hex("#C8553A")).Ball(new(0.88f, 1, -0.06f), 0.045f, Inks.Brass, 6, 4),
            new(-1.5f, 0, 1.9f), yaw: -112);
        foreach ((var x, var y) in (ReadOnlySpan<(float, float)>)[(0.75f, 1.6f), (1.95f, 1.6f), (0.3f, 3.7f)])
        {
            mesh.Box(new(x, y, 1.93f), new(0.74f, 1, 0.06f), Hex("#3E5560"));
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
                mesh.Add(new MeshBuilder().Box(new(side * 0.19f, 0, 0), new(0.38f, 1, 0.05f), frame), new(x + side * 0.38f, y, 1.88f), yaw: side * 58);
        }

        // Bedding over the sills.
        mesh.Sheet(Hex("#3E9C95"), new(0.42f, 1.14f, 1.84f), new(1.08f, 1.14f, 1.84f), new(1.1f, 0.56f, 1.8f), new(0.4f, 0.56f, 1.8f));
        mesh.Sheet(Hex("#F2B84B"), new(0, 3.24f, 1.84f), new(0.6f, 3.24f, 1.84f), new(0.62f, 2.7f, 1.8f), new(-0.02f, 2.7f, 1.8f));
        for (var i = 0; i < 4; i++)
            mesh.Ball(new(-2 + i * 0.3f, 0.06f, 0.4f - i % 2 * 0.5f), new Vector3(0.15f, 0.13f, 0.15f), Fungus(i), 6, 4, i);
        return mesh.Add(Barrow(), new(1.35f, 0, -0.6f), yaw: 158, scale: 1.05f);
    }

    /// <summary>The lookout, with washing where the black flag was.</summary>
    private static MeshBuilder Camp()
    {
        Color wood = Inks.Wood, dark = Inks.Wood.Dark(0.8f);
        var mesh = new MeshBuilder();
        foreach ((var x, var z) in (ReadOnlySpan<(float, float)>)[(-1, 2.4f), (1.5f, 2.4f), (-1, 4.6f), (1.5f, 4.6f)])
            mesh.Limb(new(x * 1.25f, 0, z), new(x, 4.9f, z), 0.1f, 0.09f, dark, 5);
        mesh.Box(new(0.25f, 3, 3.5f), new(3, 0.14f, 2.7f), wood).Box(new(0.25f, 3.5f, 2.2f), new(3, 0.8f, 0.08f), Hex("#8E4A3A"));
        mesh.Add(new MeshBuilder().Loft(4, Hex("#5B4350"), new(0, 2.5f), new(1.1f, 0.05f)), new(0.25f, 4.9f, 3.5f));
        foreach (var x in (ReadOnlySpan<float>)[0.5f, 1.1f])
            mesh.Limb(new(x, 0, 4.2f), new(x, 3, 4.4f), 0.04f, 0.04f, dark, 4);
        for (var i = 0; i < 8; i++)
            mesh.Box(new(0.8f, 0.3f + i * 0.36f, 4.3f), new(0.6f, 0.06f, 0.06f), wood);
        Vector3 from = new(-1.1f, 2.75f, 2.3f), to = new(1.6f, 2.75f, 2.3f);
        mesh.Limb(from, to, 0.012f, 0.012f, Colors.Bone, 3);
        Color[] cloths = [Hex("#F3EBDA"), Hex("#3E9C95"), Hex("#F2B84B"), Hex("#F3EBDA"), Hex("#C8553A")];
        for (var i = 0; i < cloths.Length; i++)
        {
            Vector3 left = Vector3.Lerp(from, to, 0.05f + i * 0.19f), right = Vector3.Lerp(from, to, 0.2f + i * 0.19f), fall = new(0.03f, -0.5f - i * 2 % 3 * 0.12f, -0.06f);
            mesh.Sheet(cloths[i], left, right, right + fall, left + fall);
        }

        // The barricade lies in a pile.
        for (var i = 0; i < 7; i++)
            mesh.Add(new MeshBuilder().Box(Vector3.Zero, new(1.5f, 0.1f, 0.3f), i % 2 == 0 ? wood : dark), new(1.3f, 0.06f + i * 0.1f, -0.5f), yaw: 12 + i * 37 % 24);
        return mesh;
    }

    private static MeshBuilder Barrow()
    {
        var dark = Inks.Wood.Dark(0.8f);
        var barrow = new MeshBuilder();
        barrow.Box(new(0, 0.5f, 0), new(1.2f, 0.34f, 0.72f), Inks.Wood, taper: 1.16f);
        barrow.Limb(new(0.86f, 0.2f, -0.05f), new(0.86f, 0.2f, 0.05f), 0.2f, 0.2f, Inks.Gun, 10);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            barrow.Limb(new(0.84f, 0.22f, side * 0.1f), new(-1.2f, 0.66f, side * 0.34f), 0.03f, 0.03f, dark, 5);
            barrow.Limb(new(-0.46f, 0.44f, side * 0.26f), new(-0.5f, 0, side * 0.26f), 0.03f, 0.03f, dark, 5);
        }

        for (var i = 0; i < 13; i++)
            barrow.Ball(new(-0.48f + i % 5 * 0.25f, 0.74f + i / 5 * 0.17f, -0.2f + i * 7 % 3 * 0.2f), new Vector3(0.2f, 0.17f, 0.2f), Fungus(i), 6, 4, i);
        return barrow;
    }

    private static Color Fungus(int number) => Hex(number % 2 == 0 ? "#E5B46A" : "#D98B4A");

    private static MeshBuilder Garden()
    {
        var mesh = new MeshBuilder();
        var chance = new Random(8);
        for (var i = 0; i < 260; i++)
        {
            float x = (chance.NextSingle() - 0.5f) * 18, z = -7 + chance.NextSingle() * 8.6f, height = 0.1f + chance.NextSingle() * 0.2f;
            if (MathF.Abs(x + 0.6f) > 1)
                mesh.Limb(new(x, 0, z), new(x + (chance.NextSingle() - 0.5f) * 0.12f, height, z), 0.024f, 0.005f, Hex(i % 4 == 0 ? "#D9B45F" : "#5F8A4C"), 3);
        }

        for (var i = 0; i < 6; i++)
            mesh.Add(
                i % 2 == 0 ? Props.RoundTree(Hex("#7DA05C"), i) : Props.Fir(Hex("#5E8A6A")), new((i % 2 == 0 ? -1 : 1) * (4.6f + i * 0.8f), 0, 7 + i * 1.5f),
                yaw: i * 61, scale: 1.4f + i % 3 * 0.25f);
        return mesh;
    }

    /// <summary>Leans on a broom, which stands on the ground.</summary>
    private static void AddHero(SceneObject stage, Vector3 place, float yaw)
    {
        var turn = Angles.ToRotation(0, yaw);
        var hero = Cast.Walker(Heroes.Player).Copy();
        (hero.Transform.LocalPosition, hero.Transform.LocalRotation) = (place, turn);
        hero.Get<Animator>()!.Controller = new AnimatorController { Rig = Skeleton.Rig, Parameters = [], Layers = [new AnimatorLayer("Base", Words.Loop("Lean", 4.6f, Lean))] };
        stage.AddChild(hero);
        var broom = new MeshBuilder().Limb(new(0, 0.25f, 0), new(0, 1.5f, 0), 0.018f, 0.018f, Inks.Wood, 6)
            .Box(new(0, 0.14f, 0), new(0.36f, 0.26f, 0.1f), Hex("#D9A43C"), taper: 0.6f);
        stage.AddChild(new SceneObject("Broom") { Transform = { LocalPosition = place + Vector3.Transform(new Vector3(0.36f, 0, 0.26f), turn), LocalRotation = turn } })
            .Add(new MeshView { Mesh = broom.ToMesh("Broom") });
    }

    private static void Lean(Stance body, float time, IAnimationValues values)
    {
        var breath = Words.Wave(time);
        body.Hips(new(0.02f, -0.02f + 0.003f * breath, 0), yaw: 6, roll: -2);
        body.Turn(Bone.Chest, 2 - breath, 6, 2);
        body.Turn(Bone.Head, -4 + breath, 8 + 6 * Words.Wave(time + 0.2f), 6);
        body.Foot(0, new(0.06f, 0, 0.04f), yaw: 18);
        body.Foot(3, new(-0.12f, 0, 0.1f), yaw: -16);
        body.Hand(0, new(0.34f, 1.2f, 0.2f), Angles.ToRotation(-30, 0));
        body.Hand(3, new(-0.24f, 1.02f, 0.08f), Angles.ToRotation(0, 70));
    }
}
