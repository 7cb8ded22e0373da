namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Weapons;
using static Ashmere.Content.Figures.Motion.Words;
using static Ashmere.Content.Kit;

/// <summary>Somebody dozes on a bench by the lake, and a light goes for a walk in his shoes.</summary>
internal static class LandingStage
{
    private const float FieldOfView = 44;

    private static readonly Vector3 s_eye = new(0, 1.5f, 0);
    private static readonly Vector3 s_bench = new(-0.78f, 0, 5.7f), s_pierFoot = new(0.62f, 0.2f, 8.6f), s_pierEnd = new(0.92f, 0.2f, 13.4f);

    /// <param name="time">With its sky behind.</param>
    /// <param name="light">What shines out of whoever walks there.</param>
    /// <param name="returns">He comes back, and doesn't go.</param>
    /// <param name="number">Each stands alone.</param>
    public static UiNode Create(Daylight time, Color light, bool returns, out PierWalk walk, int number)
    {
        var stage = new SceneObject("LandingStage") { Transform = { LocalPosition = new(3200 + 400 * number, 0, -3000) } };
        var place = new Scenery("Landing");
        place.AddRectangle(0, time.Water, -90, 7, 90, 160);
        place.AddRectangle(1, Color.Lerp(time.Ground, time.Park, 0.5f), -40, -4, 40, 7.4f);
        place.AddRectangle(1, time.Road.Shade(0.86f), -40, 7.4f, 40, 7.9f);
        for (var i = 0; i < 14; i++)
            place.AddRectangle(1, Color.Lerp(time.Water, time.Light.Disc, 0.34f), 1.2f + i % 3 * 0.5f - i * 0.12f, 15 + i * i * 0.5f, 3.4f - i % 2 * 0.6f + i * 0.16f, 15.12f + i * i * 0.53f);
        for (var i = 0; i < 2; i++)
            stage.AddChild(new SceneObject("Ground")).Add(new MeshView { Mesh = place.Ground(i).ToMesh("Landing"), GroundOrder = i + 1, CastsShadow = false });
        stage.AddChild(new SceneObject("Hills")).Add(new MeshView { Mesh = Hills(time).ToMesh("LandingHills"), Material = new Material { Glow = 1 }, CastsShadow = false });
        stage.AddChild(new SceneObject("Pier")).Add(new MeshView { Mesh = Pier().Add(Bench(), s_bench, yaw: 66).ToMesh("Pier") });

        var sleeper = ResultStages.Posed(Heroes.Player, s_bench, 66, Doze);
        stage.AddChild(sleeper);
        var walker = Cast.Walker(Heroes.Player).Copy();
        var ghost = walker.GetBelow<FigureView>(includeInactive: true)!.OwnMaterial();
        (ghost.Cover, ghost.Glow, ghost.Color) = (light.WithAlpha(0.86f), 0.8f, Color.White.WithAlpha(0.88f));
        walker.GetAllBelow<FigureView>(includeInactive: true).ForEach(view => view.CastsShadow = false);
        walk = walker.Add(new PierWalk { From = returns ? s_pierEnd : s_pierFoot, To = returns ? s_pierFoot : s_pierEnd, Waits = returns });
        // Whoever is made of light lights the air around him.
        var halo = walker.AddChild(new SceneObject("Halo") { Transform = { LocalPosition = new(0, 1, 0) } });
        halo.Add(new MeshView { Mesh = Disc(light, 1.15f).ToMesh("LandingHalo"), CastsShadow = false, Fog = false, Color = Color.White.WithAlpha(0.16f) });
        halo.AddChild(new SceneObject("Inner")).Add(new MeshView { Mesh = Disc(light, 0.78f).ToMesh("LandingInnerHalo"), CastsShadow = false, Fog = false, Color = Color.White.WithAlpha(0.2f) });
        stage.AddChild(walker);
        stage.AddChild(new SceneObject("Steam") { Transform = { LocalPosition = new(-0.38f, 0, 5.3f) } }).With(new Wafting()).Add(new MeshView { Mesh = Steam().ToMesh("LandingSteam"), CastsShadow = false, Fog = false, Color = Color.White.WithAlpha(0.45f) });
        return new UiNode("Scene")
        {
            new UiNode("Sky") { new LakeSky { Light = time.Light, Horizon = 0.53f, Width = 4, Sun = new(0.057f, 0.763f), SunRadius = 0.186f } }.Fill(),
            // The light from the front falls on who sleeps there.
            Filmed.Wide(stage, time.Light with { ToSun = new(0.62f, 0.5f, -0.3f) }, s_eye, Angles.ToRotation(1.8f, 0), FieldOfView, far: 200).Fill(),
        }.Fill().Beyond();
    }

    /// <summary>Three rows of peaks, the nearest the lowest and darkest, as far as a wide window sees.</summary>
    private static MeshBuilder Hills(Daylight time)
    {
        const int Peaks = 26;
        const float Slope = 6;
        var mesh = new MeshBuilder { Grain = 0 };
        var chance = new Random(11);
        foreach ((var distance, var height, var depth) in (ReadOnlySpan<(float, float, float)>)[(150, 17, 0.22f), (135, 12, 0.42f), (120, 5.5f, 0.66f)])
        {
            var ink = Color.Lerp(time.Light.Fog, time.Distance, depth);
            var last = height * 0.6f;
            for (var i = -Peaks; i < Peaks; i++)
            {
                float x = i * Slope, next = height * (i % 2 == 0 ? 0.72f + chance.NextSingle() * 0.28f : 0.3f + chance.NextSingle() * 0.22f);
                mesh.Face(new(x, 0, 500), ink, new(x, -1, distance), new(x + Slope, -1, distance), new(x + Slope, next, distance), new(x, last, distance));
                last = next;
            }
        }

        return mesh;
    }

    /// <summary>Seen from the front and from behind.</summary>
    private static MeshBuilder Disc(Color ink, float radius)
    {
        Span<Vector3> edge = stackalloc Vector3[36];
        for (var i = 0; i < edge.Length; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.Tau / edge.Length);
            edge[i] = new Vector3(cos, sin, 0) * radius;
        }

        return new MeshBuilder { Grain = 0, Glow = 1 }.Sheet(ink, edge);
    }

    /// <summary>Two ribbons over the cup, which wind and grow thin.</summary>
    private static MeshBuilder Steam()
    {
        const int steps = 14;
        var ink = Color.Hex("#E6E2D4");
        var steam = new MeshBuilder { Grain = 0, Glow = 0.7f };
        foreach ((var x, var foot, var height) in (ReadOnlySpan<(float, float, float)>)[(-0.04f, 0.98f, 0.5f), (0.04f, 1.06f, 0.36f)])
        {
            for (var i = 0; i < steps; i++)
            {
                (var at, var half) = Part(i);
                (var to, var end) = Part(i + 1);
                steam.Sheet(ink, at - new Vector3(half, 0, 0), at + new Vector3(half, 0, 0), to + new Vector3(end, 0, 0), to - new Vector3(end, 0, 0));
            }

            (Vector3 At, float Half) Part(int step)
            {
                var share = step / (float)steps;
                return (new(x + 0.035f * MathF.Sin(share * 9), foot + share * height, 0), 0.017f * MathF.Sin(MathF.PI * (0.12f + 0.88f * share)));
            }
        }

        return steam;
    }

    private static MeshBuilder Pier()
    {
        var mesh = new MeshBuilder();
        for (var i = 0; i < 24; i++)
            mesh.Box(new(0.66f + i * 0.03f, 0.14f, 7.6f + i * 0.36f), new(1.6f, 0.08f, 0.32f), i % 3 == 0 ? Color.Hex("#9A5C44") : Color.Hex("#B06E50"));
        for (var i = 0; i < 5; i++)
        {
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
                mesh.Limb(new(0.7f + i * 0.14f + side * 0.84f, -0.4f, 7.9f + i * 1.9f), new(0.7f + i * 0.14f + side * 0.84f, 0.66f, 7.9f + i * 1.9f), 0.07f, 0.06f, Color.Hex("#5A4038"), 6);
        }

        return mesh;
    }

    /// <summary>Whoever sits on it looks ahead.</summary>
    private static MeshBuilder Bench()
    {
        Color slat = Color.Hex("#C8734A"), frame = Color.Hex("#2C3B3A");
        var mesh = new MeshBuilder();
        for (var i = 0; i < 3; i++)
        {
            mesh.Box(new(0.2f, 0.46f, -0.16f + i * 0.17f), new(2, 0.05f, 0.14f), slat);
            mesh.Box(new(0.2f, 0.66f + i * 0.16f, -0.3f - i * 0.04f), new(2, 0.13f, 0.04f), i == 1 ? slat.Dark(0.92f) : slat);
        }

        foreach (var x in (ReadOnlySpan<float>)[-0.75f, 1.15f])
        {
            mesh.Limb(new(x, 0, 0.2f), new(x, 0.46f, 0.18f), 0.035f, 0.035f, frame, 4);
            mesh.Limb(new(x, 0, -0.34f), new(x, 1.1f, -0.4f), 0.035f, 0.03f, frame, 4);
        }

        return mesh.Add(Goods.Fuel(), new(0.8f, 0.48f, 0.02f), yaw: 30);
    }

    private static void Doze(Stance body, float time, IAnimationValues values)
    {
        var breath = Wave(time);
        body.Hips(new(0, -0.4f, -0.02f), -10);
        body.Turn(Bone.Spine, 8 + breath);
        body.Turn(Bone.Chest, 10 + breath);
        body.Turn(Bone.Head, 30 + 2 * breath, 0, 8);
        body.Foot(0, new(0.03f, 0, 0.62f), -8, 10);
        body.Foot(3, new(-0.03f, 0, 0.54f), yaw: -10);
        body.Hand(0, new(0.06f, 0.74f, 0.24f), Angles.ToRotation(20, -50));
        body.Hand(3, new(-0.06f, 0.7f, 0.26f), Angles.ToRotation(20, 50));
    }
}
