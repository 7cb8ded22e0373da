/*
 * Builds a 3D scene by a lake, in which a hero sleeps on a bench while a glowing copy of him walks
 * along the pier, and returns it as a UI node over a painted sky. Create lays the ground, adds
 * hills, pier, bench, sleeper and steam, and hands out the PierWalk with which the caller starts a
 * waiting walker. Pier, Bench and Steam make the meshes, and Doze poses the sleeper. Whatever
 * belongs to the bench is placed through OnBench, in the bench's own coordinates.
 */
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

    private static readonly Vector3 s_eye = new(0.05f, 1.62f, 0);
    /// <summary>
    /// The pier's two points lie at 0.15, the top of its planks: they are 0.06 thick around 0.12.
    /// The walk ends at 13, well before the last plank.
    /// </summary>
    private static readonly Vector3 s_bench = new(-0.8f, 0, 6.75f), s_pierFoot = new(0.84f, 0.15f, 8.9f), s_pierEnd = new(0.9f, 0.15f, 13);
    /// <summary>
    /// The same 56 degrees stand as plain numbers where the bench's mesh and the sleeper are added
    /// in Create. All three must change together, or cup, steam and sleeper part from the bench.
    /// </summary>
    private static readonly Quaternion s_seat = Angles.ToRotation(0, 56);

    /// <param name="time">With its sky behind.</param>
    /// <param name="light">What shines out of whoever walks there.</param>
    /// <param name="returns">He comes back, and doesn't go.</param>
    /// <param name="number">Each stands alone.</param>
    public static UiNode Create(Daylight time, Color light, bool returns, out PierWalk walk, int number)
    {
        // Stages with successive numbers lie 400 apart along x, so number 1 stands at 3600. All
        // below is relative to this node.
        var stage = new SceneObject("LandingStage") { Transform = { LocalPosition = new(3200 + 400 * number, 0, -3000) } };
        var place = new Scenery("Landing");
        // The near water ends at 20, where the bands that fade into the fog take over. They grow
        // with the square of i, and the last ends at 20 + 12 * 12 * 1.5 = 236, short of the
        // camera's far limit of 260.
        place.AddRectangle(0, time.Water, -90, 9.9f, 90, 20);
        // Far out the air lies over it.
        for (var i = 0; i < 12; i++)
            place.AddRectangle(0, Color.Lerp(time.Water, time.Light.Fog, i * 0.055f), -90 - i * 12, 20 + i * i * 1.5f, 90 + i * 12, 20 + (i + 1) * (i + 1) * 1.5f);
        // Shore and meadow share layer 0 with the water, so the rectangles meet at 9.9 and 9.4
        // without overlapping.
        place.AddRectangle(0, Color.Lerp(time.Road, time.Ground, 0.5f), -90, 9.4f, 90, 9.9f);
        place.AddRectangle(0, Color.Lerp(time.Ground, time.Park, 0.5f), -90, -4, 90, 9.4f);
        // Fourteen streaks of the sun's or moon's light on the water, on layer 1. They get deeper
        // with distance, from 0.12 for the first to 5.19 for the last, to make up for the flat
        // view across the lake.
        for (var i = 0; i < 14; i++)
            place.AddRectangle(
                1, Color.Lerp(time.Water, time.Light.Disc, 0.34f), 1.2f + i % 3 * 0.5f - i * 0.12f, 15 + i * i * 0.5f, 3.4f - i % 2 * 0.6f + i * 0.16f,
                15.12f + i * i * 0.53f);
        // One mesh for each layer. GroundOrder is 1 for the water and the land and 2 for the
        // streaks, which puts the streaks on top.
        for (var i = 0; i < 2; i++)
            stage.AddChild(new SceneObject("Ground")).Add(new MeshView { Mesh = place.Ground(i).ToMesh("Landing"), GroundOrder = i + 1, CastsShadow = false });
        ChapterStages.Show(stage, time.IsNight ? ChapterStages.Hills("#1F4A57", "#1A3F4C", "#153440") : ChapterStages.Hills("#E08F68", "#B96F68", "#8A5A68"), "Hills");
        stage.AddChild(new SceneObject("Pier")).Add(new MeshView { Mesh = Pier().Add(Bench(), s_bench, yaw: 56).ToMesh("Pier") });

        stage.AddChild(ResultStages.Posed(Heroes.Player, OnBench(-0.12f, 0, 0.12f), 56, Doze));
        if (time.IsNight)
        {
            var lamp = OnBench(0.2f, 0.59f, 0.06f);
            AddAt(lamp, Props.Lantern().ToObject("Lantern")).Transform.LocalScale = new Vector3(1.3f);
            // Half way to the eye, where the bench doesn't cut it.
            AddAt(Vector3.Lerp(lamp, s_eye, 0.5f), Air.Shine(Colors.Lantern, 0.56f, 0.6f));
        }

        // Sleeper and walker are the same hero, so the glow is given to a copy with a material of
        // its own and doesn't reach the sleeper.
        var walker = Cast.Walker(Heroes.Player).Copy();
        var ghost = walker.GetBelow<FigureView>(includeInactive: true)!.OwnMaterial();
        (ghost.Cover, ghost.Glow, ghost.Color) = (light.WithAlpha(0.86f), 0.8f, Color.White.WithAlpha(0.88f));
        walker.GetAllBelow<FigureView>(includeInactive: true).ForEach(view => view.CastsShadow = false);
        // Returning swaps the ends of the walk and makes him wait, until the caller uses Go on the
        // walk handed out.
        walk = walker.Add(new PierWalk { From = returns ? s_pierEnd : s_pierFoot, To = returns ? s_pierFoot : s_pierEnd, Waits = returns });
        // Whoever is made of light lights the air around him.
        walker.AddChild(Air.Shine(light, 1.2f, 0.42f)).Transform.LocalPosition = new(0, 1.25f, 0);
        stage.AddChild(walker);
        // The same x and z as the cup in Bench; the ribbons bring their own height. The steam is a
        // separate object because it moves and is half transparent.
        AddAt(OnBench(-0.11f, 0, 0.47f), new SceneObject("Steam")).With(new Wafting())
            .Add(new MeshView { Mesh = Steam().ToMesh("LandingSteam"), CastsShadow = false, Fog = false, Color = Color.White.WithAlpha(0.45f) });
        // The sky is a flat node behind the filmed scene and knows nothing of the camera. If the
        // eye's height, the pitch of 2.6 degrees or the field of view changes, Horizon has to be
        // matched by hand.
        return new UiNode("Scene")
        {
            new UiNode("Sky") { new LakeSky { Light = time.Light, Horizon = 0.53f, Width = 4, Sun = new(0.057f, 0.763f), SunRadius = 0.186f } }.Fill(),
            // The light from the front falls on who sleeps there.
            Filmed.Create(stage, time.Light with { ToSun = new(-0.35f, 0.5f, -0.55f) }, s_eye, Angles.ToRotation(2.6f, 0), FieldOfView, far: 260).Fill(),
        }.Fill().Beyond();

        // Places a thing relative to the stage and returns it, so that the caller can go on to
        // scale or extend it.
        SceneObject AddAt(Vector3 at, SceneObject thing)
        {
            thing.Transform.LocalPosition = at;
            return stage.AddChild(thing);
        }
    }

    /// <summary>All that belongs to the bench turns with it.</summary>
    private static Vector3 OnBench(float x, float y, float z) => s_bench + Vector3.Transform(new Vector3(x, y, z), s_seat);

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
                // The upper edge of one piece is the lower edge of the next, since both come from
                // Part(i + 1), so the ribbon has no gaps.
                steam.Sheet(ink, at - new Vector3(half, 0, 0), at + new Vector3(half, 0, 0), to + new Vector3(end, 0, 0), to - new Vector3(end, 0, 0));
            }

            (Vector3 At, float Half) Part(int step)
            {
                // Without the cast this would be an integer division, zero for each step but the
                // last.
                var share = step / (float)steps;
                // The half width starts near 0.006, reaches 0.017 a little below the middle and
                // ends at zero, because the sine's argument runs from 0.12 to 1 times pi. The
                // ribbon therefore closes in a point.
                return (new(x + 0.035f * MathF.Sin(share * 9), foot + share * height, 0), 0.017f * MathF.Sin(MathF.PI * (0.12f + 0.88f * share)));
            }
        }

        return steam;
    }

    private static MeshBuilder Pier()
    {
        var mesh = new MeshBuilder();
        // Planks 0.36 deep at a pitch of 0.42 leave gaps of 0.06. Every third one is darker, and
        // the small sideways shift repeats with the same rhythm.
        for (var i = 0; i < 26; i++)
            mesh.Box(new(0.86f + 0.02f * (i % 3), 0.12f, 7.9f + i * 0.42f), new(1.5f, 0.06f, 0.36f), Color.Hex(i % 3 == 0 ? "#9C7350" : "#AF835A"));
        // Five pairs of posts, which reach from 0.5 below the water's level to 0.5 above it.
        for (var i = 0; i < 5; i++)
        {
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
                mesh.Limb(new(0.86f + side * 0.78f, -0.5f, 8.9f + i * 2.4f), new(0.86f + side * 0.78f, 0.5f, 8.9f + i * 2.4f), 0.06f, 0.055f, Color.Hex("#6B4B38"), 6);
        }

        return mesh;
    }

    /// <summary>With a cup over its middle. Whoever sits on it looks ahead.</summary>
    private static MeshBuilder Bench()
    {
        Color wood = Color.Hex("#A9764C"), frame = Inks.Gun;
        var mesh = new MeshBuilder();
        for (var i = 0; i < 3; i++)
            mesh.Box(new(0, 0.44f, -0.15f + i * 0.16f), new(1.9f, 0.05f, 0.14f), wood.Dark(1 - i * 0.05f));
        // The backrest lies at negative z, so whoever sits there looks along positive z. Its upper
        // board stands further back, and the rear legs lean the same way.
        for (var i = 0; i < 2; i++)
            mesh.Box(new(0, 0.66f + i * 0.17f, -0.27f - i * 0.03f), new(1.9f, 0.13f, 0.045f), wood.Dark(0.94f - i * 0.06f));
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            mesh.Box(new(side * 0.78f, 0.2f, 0.12f), new(0.08f, 0.44f, 0.08f), frame);
            mesh.Limb(new(side * 0.78f, 0, -0.2f), new(side * 0.78f, 0.95f, -0.34f), 0.045f, 0.04f, frame, 4);
        }

        // As the drink ends 0.003 above the rim, it isn't hidden by the cup's own top.
        var cup = new MeshBuilder().Loft(9, Inks.Bone, new(0, 0.036f), new(0.085f, 0.046f)).Loft(9, Color.Hex("#8A4A2C"), new(0.08f, 0.04f), new(0.088f, 0.04f));
        return mesh.Add(cup, new(-0.11f, 0.72f, 0.47f), scale: 1.2f).Add(Goods.Fuel(), new(0.52f, 0.47f, 0.02f), yaw: 30);
    }

    /// <summary>With the cup in both hands, and the chin comes down.</summary>
    private static void Doze(Stance body, float time, IAnimationValues values)
    {
        // Breath moves only spine and head. Hands and feet keep fixed places, so the hands stay at
        // the cup, which is part of the bench's mesh and can't follow them.
        var breath = Wave(time);
        body.Hips(new(0, -0.4f, -0.02f), -9, 4);
        body.Turn(Bone.Spine, 7 + breath, 0, 2);
        body.Turn(Bone.Chest, 9, 0, 4);
        body.Turn(Bone.Head, 17 + 2 * breath, 3, 24);
        body.Foot(0, new(0.05f, 0, 0.46f), yaw: 14);
        body.Foot(3, new(-0.05f, 0, 0.5f), yaw: -12);
        // The sleeper sits at (-0.12, 0, 0.12) on the bench, which puts his hands at x = -0.02 and
        // -0.2 and z near 0.44, on both sides of the cup at x = -0.11 and z = 0.47. If he is
        // moved, cup and steam must move too.
        body.Hand(0, new(0.1f, 0.74f, 0.32f), Angles.ToRotation(-10, -30));
        body.Hand(3, new(-0.08f, 0.73f, 0.31f), Angles.ToRotation(-10, 30));
    }
}
