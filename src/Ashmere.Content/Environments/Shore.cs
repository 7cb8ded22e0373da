namespace Ashmere.Content.Environments;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using static Korvane.Engine.Color;

/// <summary>
/// The picture that the game opens with: a hero with a lantern at the edge of the lake, the drowned village, and those who
/// still stand in the water. Sky and water are a canvas behind the 3D world; the water shows what a second camera sees from
/// below.
/// </summary>
public static class Shore
{
    /// <summary>How far the dead have sunk into the mud.</summary>
    private const float Mud = 0.78f;

    private const float HillStep = 9;

    /// <summary>Hills reach a little into the water, so that no light shows between them and their mirror image.</summary>
    private const float Foot = -0.3f;

    private static readonly Vector3 s_eye = new(0, 1.9f, -1.5f), s_target = new(0, 2.3f, 10);
    private static readonly int s_mirrored = Layers.Number("MapDecor");

    internal static readonly float[] FarHeights =
    [
        17.6f, 14.2f, 13.5f, 18.1f, 24.2f, 19.8f, 17.4f, 14.8f, 22.5f, 10.5f, 22.5f, 12, 16, 23.4f, 18.9f, 10.9f, 20.5f, 15, 25.9f, 9.1f
    ];
    internal static readonly float[] Heights = [11, 14.9f, 8.2f, 13.1f, 6.6f, 12.7f, 14.2f, 11.1f, 16.5f, 8.4f, 15, 14.5f, 13.5f, 5.8f, 11.2f, 9.2f, 16.4f, 9.1f, 14.7f, 14.3f];
    private static readonly float[] s_nearHeights = [2, 9.9f, 4.6f, 9.7f, 8.9f, 8.7f, 5.5f, 10.4f, 4.5f, 8.2f, 8.7f, 7.9f, 5.6f, 10.5f, 5.7f, 9, 8.3f, 6.3f, 7.5f, 10.2f];

    private static readonly (RotlingType Type, float X, float Z, float Yaw)[] s_dead =
    [
        (RotlingType.Regular, -3.9f, 20, 14), (RotlingType.Slim, -6.2f, 25, -10), (RotlingType.Tank, -1.7f, 30, 6), (RotlingType.Spiked, 5.1f, 27, -16),
        (RotlingType.Regular, 7, 33, 20), (RotlingType.Armored, -9, 34, -4),
    ];

    public static SceneObject Build()
    {
        var light = Daylight.Dusk.Light with { ToSun = new Vector3(-0.35f, 0.35f, 0.75f) };
        var place = new SceneObject("Shore");
        var behind = AddCamera(place, "Behind", new Camera { Depth = -2, CullingMask = 0, Background = CameraBackground.Picture });
        var mirror = AddCamera(place, "Mirror", new Camera { Depth = -3, CullingMask = 1 << s_mirrored, Light = ShoreInks.Mirror(light) }, underWater: true);
        var front = AddCamera(place, "Front", new Camera { Depth = -1, Background = CameraBackground.Picture, Light = light with { Fog = ShoreInks.Air } });

        place.AddChild(new SceneObject("Hills") { Layer = s_mirrored }).Add(new MeshView { Mesh = Hills(), Fog = false, CastsShadow = false });
        place.AddChild(new SceneObject("Village") { Layer = s_mirrored }).Add(new MeshView { Mesh = AboveWater("Village", Village().ToVertices()), CastsShadow = false });
        place.AddChild(new SceneObject("Dead") { Layer = s_mirrored }).Add(new MeshView { Mesh = Dead("Dead", s_dead), CastsShadow = false });
        place.AddChild(new SceneObject("Bank")).Add(new MeshView { Mesh = Bank().ToMesh("Bank"), CastsShadow = false });
        var lantern = AddHero(place);

        var sky = new LakeSky { Light = light };
        var water = new Ripples { Glare = ShoreInks.Glare };
        place.AddChild(new UiNode("Backdrop")
        {
            new Canvas { Mode = CanvasMode.Camera, Camera = behind, TakesInput = false },
            new UiNode("Sky") { sky }.Fill(),
            new UiNode("Water") { water }.Fill(),
        });
        var shine = new UiNode("Shine")
        {
            new UiShape { Color = Clear, Corners = 90, Shadow = new Shadow(0, 90, Hex("#FFD678").WithAlpha(0.42f)), TakesInput = false }
        }.Size(180, 180);
        var air = new Canvas { Mode = CanvasMode.Camera, Camera = front, TakesInput = false };
        place.AddChild(new UiNode("Air") { air, shine });
        place.Add(new OwnAir { Set = Atmosphere.Shore });
        place.Add(new ShoreView { Mirror = mirror, Front = front, Sky = sky, Water = water, Lantern = lantern.Transform, Air = air, Shine = shine.Rect() });
        return place;
    }

    private static Camera AddCamera(SceneObject place, string name, Camera camera, bool underWater = false)
    {
        // What the water mirrors is what an eye below it would see.
        Vector3 side = new(1, underWater ? -1 : 1, 1);
        var owner = place.AddChild(new SceneObject(name));
        owner.Transform.LocalPosition = s_eye * side;
        owner.Transform.LocalRotation = Angles.Look((s_target - s_eye) * side);
        (camera.Near, camera.Far) = (0.2f, 400);
        return owner.Add(camera);
    }

    private static Mesh Hills()
    {
        var mesh = new MeshBuilder { Grain = 0, Glow = 1 };
        AddHills(mesh, 150, ShoreInks.FarHills, FarHeights);
        AddHills(mesh, 118, ShoreInks.Hills, Heights);
        AddHills(mesh, 92, ShoreInks.NearHills, s_nearHeights);
        return mesh.ToMesh("Hills");
    }

    /// <summary>One row. The same heights come again to either side, for wide windows.</summary>
    internal static void AddHills(MeshBuilder mesh, float far, Color ink, float[] heights, float share = 1)
    {
        for (var i = -20; i < 40; i++)
        {
            float x = (i - 9.9f) * HillStep, height = heights[(i + 20) % 20] * share, next = heights[(i + 21) % 20] * share;
            mesh.Face(new Vector3(x, 0, far + 1), ink, new(x, Foot, far), new(x + HillStep, Foot, far), new(x + HillStep, next, far), new(x, height, far));
        }
    }

    private static MeshBuilder Village()
    {
        var mesh = new MeshBuilder();
        var roof = Hex("#4B3A42");
        mesh.Add(new HouseLook(Hex("#7A6257"), roof) { Width = 7, Depth = 9, Height = 4, RoofHeight = 4, Seed = 4 }.Build(), new(9, -1.4f, 46), yaw: 151);
        mesh.Add(new HouseLook(Hex("#6B5850"), Hex("#43353E")) { Width = 5, Depth = 6, Height = 4, RoofHeight = 3, Seed = 8 }.Build(), new(17, -2.2f, 52), yaw: 197);
        mesh.Add(new MeshBuilder().Box(new(0, 5, 0), new(3.4f, 10, 3.4f), Hex("#6E5750")).Loft(4, roof, new(10, 2.6f), new(17, 0.05f)), new(3.4f, -1, 50), yaw: -29);
        for (var i = 0; i < 9; i++)
            mesh.Add(Props.DeadTree(i + 20), new(i < 5 ? -22 + i * 2.6f : 7 + i * 2.1f, -0.4f, 38 + i * 5 % 8), yaw: i * 50, scale: 1.9f);
        return mesh;
    }

    /// <summary>Those who stand in the water, with everything below it cut off.</summary>
    internal static Mesh Dead(string name, ReadOnlySpan<(RotlingType Type, float X, float Z, float Yaw)> dead)
    {
        var all = new List<MeshVertex>();
        foreach ((var type, var x, var z, var yaw) in dead)
        {
            var rotling = Cast.Rotling(type).Copy();
            rotling.Transform.LocalPosition = new Vector3(x, -Mud, z);
            rotling.Transform.LocalRotation = Angles.ToRotation(0, 180 + yaw);
            var body = rotling.Get<Animator>()!;
            body.SetFloat("variation", x * 0.37f - MathF.Floor(x * 0.37f));
            body.Evaluate(z);
            all.AddRange(rotling.Get<FigureView>()!.Freeze());
        }

        return AboveWater(name, [.. all]);
    }

    private static MeshBuilder Bank()
    {
        var mesh = new MeshBuilder();
        mesh.Ground(Hex("#4A4A40"), 0, new(-9, -6), new(-9, -3.2f), new(-4.4f, 3.5f), new(-1.9f, 6.4f), new(0.8f, 7.1f), new(3.2f, 5.6f), new(6, 3), new(9, -3.2f), new(9, -6));
        mesh.Add(Props.Waystone(Hex("#CDBFA2"), Hex("#FFA24F")), new(1, 0, 4.6f), yaw: 192.6f, scale: 1.35f);
        var chance = new Random(3);
        for (var i = 0; i < 150; i++)
        {
            float x = -3.4f + chance.NextSingle() * 6.8f, z = 1.2f + chance.NextSingle() * 5;
            // They leave the view on the hero, the stone and the water free.
            if ((z < 3.6f && MathF.Abs(x) < 1.5f - (3.6f - z) * 0.1f) || MathF.Abs(x + 0.6f) < 0.6f || MathF.Abs(x - 1) < 0.55f)
                continue;
            var height = 0.5f + chance.NextSingle() * 1.1f;
            mesh.Limb(new(x, 0, z), new(x + (chance.NextSingle() - 0.5f) * 0.3f, height, z), 0.022f, 0.004f, i % 3 == 0 ? Hex("#8A7A4A") : Hex("#5F6B4C"), 3);
            if (i % 4 == 0)
                mesh.Limb(new(x, height * 0.8f, z), new(x, height * 1.02f, z), 0.035f, 0.035f, Hex("#5A3B2C"), 5);
        }

        return mesh;
    }

    /// <summary>Answers the lantern's light.</summary>
    private static SceneObject AddHero(SceneObject place)
    {
        var hero = Cast.Walker(Heroes.Avatar).Copy();
        hero.Transform.LocalPosition = new Vector3(-0.5f, 0, 4.2f);
        hero.Transform.LocalRotation = Angles.ToRotation(0, -35.5f);
        hero.Get<Animator>()!.Controller = LanternMotion.Controller;
        place.AddChild(hero);
        var lantern = hero.Find(Skeleton.NameOf(Bone.LeftHand))!.AddChild(new SceneObject("Lantern") { Transform = { LocalPosition = new Vector3(0, -0.3f, 0.02f) } });
        lantern.Add(new MeshView { Mesh = Props.Lantern().ToMesh("Lantern"), CastsShadow = false });
        return lantern;
    }

    /// <summary>What lies below the water is cut off.</summary>
    internal static Mesh AboveWater(string name, ReadOnlySpan<MeshVertex> vertices)
    {
        var above = new List<MeshVertex>(vertices.Length);
        for (var i = 0; i < vertices.Length; i += 3)
        {
            var face = vertices.Slice(i, 3);
            if (face[0].Position.Y <= 0 && face[1].Position.Y <= 0 && face[2].Position.Y <= 0)
                continue;
            foreach (var vertex in face)
                above.Add(vertex with { Position = vertex.Position with { Y = MathF.Max(vertex.Position.Y, 0) } });
        }

        return new Mesh(name, [.. above]);
    }
}
