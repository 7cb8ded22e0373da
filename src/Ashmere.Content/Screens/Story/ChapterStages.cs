namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Portraits;
using static Korvane.Engine.Color;

/// <summary>The posters of the first hour's chapters, each a small stage by the lake.</summary>
internal static class ChapterStages
{
    private static readonly Color s_shine = Lerp(Daylight.Dusk.Water, Hex("#FFE7A8"), 0.55f);

    /// <summary>Wet feet, seen from where they get wet.</summary>
    public static UiNode Feet()
    {
        var stage = Stage("WetFeet", 0);
        var lake = Lake(Daylight.Dusk.Water);
        Glitter(lake, 2.4f);
        AddPerson(stage, Cast.Walker(Heroes.Player), new(0, -0.13f, 0), 4, static (body, time, _) =>
        {
            body.Hips(new(0, -0.05f + 0.002f * Words.Wave(time), 0));
            body.Foot(0, new(0.17f, 0, 0.02f), yaw: 20);
            body.Foot(3, new(-0.17f, 0, -0.02f), yaw: -22);
        }).Owner.GetAllBelow<FigureView>(includeInactive: true).ForEach(static view => view.CastsShadow = false);
        foreach (var x in (ReadOnlySpan<float>)[-0.29f, 0.29f])
            Ripple(lake, new(x, 0.02f), 0.17f, 3);
        foreach ((var type, var x, var z, var variation) in (ReadOnlySpan<(RotlingType, float, float, float)>)
            [
                (RotlingType.Regular, 0.02f, 8.4f, 0.4f), (RotlingType.Slim, -1.9f, 10, 0.9f), (RotlingType.Armored, 2.1f, 9, 0.1f),
                (RotlingType.Rotten, -0.7f, 12.5f, 0.2f), (RotlingType.Regular, 0.9f, 15, 0.8f)
            ])
        {
            AddRotling(stage, type, new(x, -0.35f, z), 180 + x * 4, variation);
            Ripple(lake, new(x, z), 0.36f, 2);
        }

        Show(stage, Sky(Daylight.Dusk.Light, new(0, 5.4f), 5.4f), "Sky");
        Show(stage, Hills("#E08F68", "#B96F68", "#8A5A68"), "Hills");
        ShowGround(stage, lake);
        return Film(stage, Daylight.Dusk.Light with { ToSun = new(-0.2f, 0.5f, 0.8f) }, new(0, 0.34f, -1.95f), new(0, 0.715f, 3), 33);
    }

    /// <summary>The old harbour, where somebody waves from a quay.</summary>
    public static UiNode Harbour()
    {
        var light = Daylight.Dusk.Light with { ToSun = new(-0.4f, 0.5f, -0.6f) };
        var stage = Stage("OldHarbour", 1);
        var lake = Lake(Daylight.Dusk.Water);
        Glitter(lake, 12);
        var town = new MeshBuilder();
        for (var i = 0; i < 11; i++)
            town.Add(
                new HouseLook(Hex(i % 3 == 0 ? "#C98B6B" : "#A8695C"), Hex("#5B4350"))
                {
                    Width = 6, Depth = 8, Height = 7 + i * 5 % 7 * 1.1f, RoofHeight = 3, Lit = 0.5f, Seed = i * 3 + 1
                }.Build(), new(-34 + i * 6.6f, -0.4f, 70), yaw: 180);
        foreach ((var x, var reach) in (ReadOnlySpan<(float, float)>)[(-11, 1), (13, -1)])
            town.Add(Crane(), new(x, -0.4f, 52), yaw: reach > 0 ? 20 : 160);
        var quay = new MeshBuilder();
        quay.Box(new(0, -0.6f, -1), new(9, 1.2f, 5), Hex("#8A7568")).Box(new(0, 0.03f, 1.4f), new(9, 0.12f, 0.4f), Hex("#B29A86"));
        foreach (var x in (ReadOnlySpan<float>)[-1.5f, 1.6f])
            quay.Limb(new(x, 0, 1.1f), new(x, 0.5f, 1.1f), 0.14f, 0.17f, Inks.Gun, 7);
        quay.Add(Props.Lamp(true), new(1.15f, 0, 0.5f), yaw: 200, scale: 0.8f);
        Show(stage, Sky(Daylight.Dusk.Light, new(-3, 17), 13), "Sky");
        Show(stage, Hills("#E08F68", "#C77A66", "#A4666A"), "Hills");
        ShowGround(stage, lake);
        Show(stage, town, "Town");
        Show(stage, quay, "Quay");
        AddPerson(stage, Cast.Walker("Sereth"), new(-0.35f, 0, 0.2f), 10, static (body, time, _) =>
        {
            body.Hips(new(0, -0.015f, 0), yaw: 4);
            body.Turn(Bone.Chest, -2, 4, 1 + Words.Wave(time));
            body.Turn(Bone.Head, -4, 10);
            body.Foot(0, new(0.05f, 0, 0.02f), yaw: 14);
            body.Foot(3, new(-0.05f, 0, -0.02f), yaw: -16);
            body.Hand(0, new(0.46f + 0.05f * Words.Wave(time * 3), 1.9f, 0.05f), Angles.ToRotation(-90, 0, 18 * Words.Wave(time * 3)));
            body.Hand(3, new(-0.26f, 0.92f, 0.04f), Angles.ToRotation(-8, 0));
        });
        return Film(stage, light, new(0.1f, 1.5f, -4.6f), new(0.1f, 1.75f, 3), 44);
    }

    /// <summary>Lamps along the shore, one behind the other.</summary>
    public static UiNode Shore()
    {
        var stage = Stage("ShoreRoad", 2);
        var lake = Lake(Daylight.Day.Water);
        var shore = new MeshBuilder();
        Vector2[] edge = [new(0.6f, -6), new(1.2f, 5), new(2.6f, 14), new(3.4f, 26), new(1, 40), new(-6, 54), new(-18, 62), new(-38, 66), new(-90, 68)];
        for (var i = 1; i < edge.Length; i++)
        {
            shore.Ground(Hex("#D9C79A"), 0.14f, edge[i - 1], edge[i], edge[i] + new Vector2(60, 30), edge[i - 1] + new Vector2(60, 10));
            Vector2 aside = new(1.8f, 0.8f);
            shore.Ground(
                Lerp(Daylight.Day.Ground, Daylight.Day.Park, 0.6f), 0.2f, edge[i - 1] + aside, edge[i] + aside, edge[i] + new Vector2(60, 30),
                edge[i - 1] + new Vector2(60, 10));
        }

        for (var i = 0; i < 24; i++)
        {
            // It would stand on the walker's head.
            if (i == 3)
                continue;
            var at = edge[1 + i % 6] + new Vector2(6 + i * 37 % 15, 4 + i * 23 % 11);
            shore.Add(i % 3 == 0 ? Props.RoundTree(Hex("#7DA05C"), i) : Props.Fir(Hex("#5E8A6A")), new(at.X, 0.2f, at.Y), yaw: i * 50, scale: 1.5f + i % 4 * 0.25f);
        }

        foreach ((var x, var z, var scale) in (ReadOnlySpan<(float, float, float)>)[(1.9f, 5, 0.8f), (3.6f, 14, 1), (4.6f, 26, 1.3f), (2.4f, 40, 1.7f), (-9, 60, 2.1f)])
            shore.Add(Props.Lamp(true), new(x, 0.2f, z), yaw: 180, scale: scale);
        Show(stage, Sky(Daylight.Day.Light, new(-6, 20), 9), "Sky");
        Show(stage, Hills("#B9D2BE", "#9CC0AE", "#7FAE9E"), "Hills");
        ShowGround(stage, lake);
        Show(stage, shore, "Shore");
        var walker = Cast.Walker(Heroes.Player).Copy();
        walker.Transform.LocalPosition = new(2.2f, 0.2f, 1.2f);
        var gait = stage.AddChild(walker).Get<Animator>()!;
        gait.SetBool("map", true);
        return Film(stage, Daylight.Day.Light with { ToSun = new(-0.55f, 0.62f, -0.5f) }, new(0.95f, 1.9f, -4.4f), new(1.6f, 1.9f, 6), 44);
    }

    /// <summary>Sky and sun as flat shapes far behind everything.</summary>
    public static MeshBuilder Sky(LightPalette light, Vector2 sun, float radius, float high = 210)
    {
        const float far = 235, half = 260;
        const int bands = 110;
        // Measured at a tenth of the way, where people think.
        Vector3 middle = new(sun * 5, far - 6);
        var sky = new MeshBuilder { Grain = 0, Glow = 1 };
        for (var i = 0; i < bands; i++)
        {
            float from = i == 0 ? -60 : high * i / bands, to = i == bands - 1 ? 210 : high * (i + 1) / bands, up = 1 - (i + 0.5f) / bands;
            var ink = up < light.SkyStops.X ? Lerp(light.SkyTop, light.SkyUpper, up / light.SkyStops.X)
                : up < light.SkyStops.Y ? Lerp(light.SkyUpper, light.SkyLower, (up - light.SkyStops.X) / (light.SkyStops.Y - light.SkyStops.X))
                : Lerp(light.SkyLower, light.Fog, (up - light.SkyStops.Y) / (1 - light.SkyStops.Y));
            sky.Face(new(0, 0, far * 2), ink, new(-half, from, far), new(half, from, far), new(half, to, far), new(-half, to, far));
            // Two rings of light round the sun.
            foreach ((var size, var share, var z) in (ReadOnlySpan<(float, float, float)>)[(2.1f, 0.07f, far - 2), (1.5f, 0.1f, far - 4)])
            {
                ink = Lerp(ink, light.Disc, share);
                float low = Reach(from, size), top = Reach(to, size);
                if (low + top > 0)
                    sky.Face(new(0, 0, far * 2), ink, new(middle.X - low, from, z), new(middle.X + low, from, z), new(middle.X + top, to, z), new(middle.X - top, to, z));
            }
        }

        Span<Vector3> disc = stackalloc Vector3[40];
        for (var i = 0; i < disc.Length; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.Tau / disc.Length);
            disc[i] = middle + new Vector3(cos, sin, 0) * radius * 5;
        }

        sky.Face(new(0, 0, far * 2), light.Disc, disc);
        return sky;

        float Reach(float height, float size) => MathF.Sqrt(MathF.Max(MathF.Pow(radius * 5 * size, 2) - MathF.Pow(height - middle.Y, 2), 0));
    }

    public static MeshBuilder Hills(string far, string middle, string near, float nearHeight = 8)
    {
        var hills = new MeshBuilder { Grain = 0, Glow = 1 };
        foreach ((var z, var high, var ink, var seed) in (ReadOnlySpan<(float, float, string, int)>)[(190, 26, far, 3), (150, 17, middle, 5), (120, nearHeight, near, 8)])
        {
            // To the right, and then on to the left, as far as the widest windows see.
            foreach (var side in (ReadOnlySpan<int>)[1, -1])
            {
                var chance = new Random(seed * side);
                Vector3 last = new(-170, high * 0.6f, z);
                for (float x = -170 + side * 10; MathF.Abs(x) < 280; x += side * 11)
                {
                    Vector3 next = new(x, high * (0.35f + chance.NextSingle() * 0.7f), z);
                    hills.Face(new(0, 0, z * 2), Hex(ink), last with { Y = -0.4f }, next with { Y = -0.4f }, next, last);
                    last = next;
                }
            }
        }

        return hills;
    }

    /// <summary>From here one looks down on the town.</summary>
    public static MeshBuilder Hill(Color grass)
    {
        var hill = new MeshBuilder();
        // One face: the light would draw an edge between any two.
        var top = new Vector3[16];
        for (var i = 0; i < top.Length; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.Tau / top.Length);
            top[i] = new(sin * 9, cos * -0.5f, cos * 6.4f - 4);
        }

        hill.Face(new(0, -20, -4), grass, top);
        for (var i = 0; i < top.Length; i++)
        {
            Vector3 edge = top[i], next = top[(i + 1) % top.Length];
            hill.Face(new(0, -20, -4), grass.Dark(0.9f), edge, next, Foot(next), Foot(edge));
        }

        static Vector3 Foot(Vector3 edge) => new(edge.X * 3.3f, -20, (edge.Z + 4) * 3.4f - 4);

        var chance = new Random(8);
        for (var i = 0; i < 90; i++)
        {
            float x = (chance.NextSingle() - 0.5f) * 8, z = -3 + chance.NextSingle() * 4.6f, high = 0.14f + chance.NextSingle() * 0.3f;
            hill.Limb(new(x, -0.4f, z), new(x + (chance.NextSingle() - 0.5f) * 0.16f, high - 0.14f, z), 0.024f, 0.005f, Hex(i % 4 == 0 ? "#D9B45F" : "#5F7F56"), 3);
        }

        return hill;
    }

    /// <param name="number">Each stands alone.</param>
    public static SceneObject Stage(string name, int number) => new(name) { Transform = { LocalPosition = new(-6000 - number * 800, 0, -6000) } };

    public static void Show(SceneObject stage, MeshBuilder mesh, string name) =>
        stage.AddChild(new SceneObject(name)).Add(new MeshView { Mesh = mesh.ToMesh(stage.Name + name), CastsShadow = name is not ("Sky" or "Hills"), Fog = false });

    public static UiNode Film(SceneObject stage, LightPalette light, Vector3 eye, Vector3 at, float fieldOfView) =>
        Filmed.Create(stage, new Shot(eye, at, fieldOfView), light, far: 400);

    public static Animator AddPerson(SceneObject stage, SceneObject figure, Vector3 place, float yaw, Movement pose)
    {
        var person = stage.AddChild(figure.Copy());
        (person.Transform.LocalPosition, person.Transform.LocalRotation) = (place, Angles.ToRotation(0, yaw));
        var animator = person.Get<Animator>()!;
        animator.Controller = new AnimatorController { Rig = Skeleton.Rig, Parameters = [], Layers = [new AnimatorLayer("Base", Words.Loop("Pose", 4.6f, pose))] };
        return animator;
    }

    public static void AddRotling(SceneObject stage, RotlingType type, Vector3 place, float yaw, float variation)
    {
        var rotling = stage.AddChild(Cast.Rotling(type).Copy());
        (rotling.Transform.LocalPosition, rotling.Transform.LocalRotation) = (place, Angles.ToRotation(0, yaw));
        var animator = rotling.Get<Animator>()!;
        animator.SetFloat("variation", variation);
        animator.SetFloat("reach", place.X < 0.5f ? 0.7f : 0.2f);
        animator.SetFloat("speedY", 0.3f);
    }

    public static void ShowGround(SceneObject stage, MeshBuilder lake) =>
        stage.AddChild(new SceneObject("Lake")).Add(new MeshView { Mesh = lake.ToMesh(stage.Name + "Lake"), GroundOrder = 1, CastsShadow = false, Fog = false });

    public static MeshBuilder Lake(Color ink)
    {
        var lake = new MeshBuilder { Grain = 0 };
        return lake.Ground(ink, 0, new(-200, -12), new(200, -12), new(200, 236), new(-200, 236));
    }

    /// <summary>Rings around whatever stands in the water.</summary>
    public static void Ripple(MeshBuilder lake, Vector2 at, float first, int count)
    {
        for (var ring = 0; ring < count; ring++)
        {
            float radius = first * (1 + ring * 0.75f), width = first * 0.1f;
            for (var k = 0; k < 30; k++)
            {
                if (k % 10 > 6 - ring)
                    continue;
                (var s0, var c0) = MathF.SinCos(k * MathF.Tau / 30 + ring);
                (var s1, var c1) = MathF.SinCos((k + 1) * MathF.Tau / 30 + ring);
                Vector2 from = new(s0, c0), to = new(s1, c1);
                lake.Ground(s_shine, 0.004f, at + from * radius, at + to * radius, at + to * (radius + width), at + from * (radius + width));
            }
        }
    }

    /// <summary>The sun on the waves, from near to far.</summary>
    public static void Glitter(MeshBuilder lake, float near)
    {
        const int count = 18;
        var chance = new Random(12);
        for (var i = 0; i < count; i++)
        {
            float t = i / (count - 1f), z = near * MathF.Pow(160 / near, t), x = z * (chance.NextSingle() - 0.5f) * 0.07f;
            float width = z * (0.03f + 0.11f * chance.NextSingle()) * (0.35f + 0.65f * t), end = z * (1.03f + 0.12f * t);
            lake.Ground(s_shine, 0.003f, new(x - width, z), new(x + width, z), new(x + width, end), new(x - width, end));
        }
    }

    private static MeshBuilder Crane()
    {
        var iron = Hex("#6A4044");
        var crane = new MeshBuilder();
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            crane.Limb(new(side * 2.2f, 0, -1.8f), new(side * 1.1f, 11, -0.8f), 0.34f, 0.28f, iron, 4);
            crane.Limb(new(side * 2.2f, 0, 1.8f), new(side * 1.1f, 11, 0.8f), 0.34f, 0.28f, iron, 4);
        }

        crane.Box(new(0, 12, 0), new(3.6f, 2.4f, 3), Hex("#B45C46"));
        crane.Limb(new(0.8f, 13, 0), new(12, 21, 0), 0.36f, 0.14f, iron, 4);
        return crane.Limb(new(12, 21, 0), new(12, 12, 0), 0.06f, 0.06f, iron, 3);
    }
}
