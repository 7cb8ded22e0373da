namespace Ashmere.Content.Screens;

using Ashmere.Content.Environments;
using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using static Korvane.Engine.Color;

/// <summary>Where the road used to reach the town: two posts in the water, and somebody who waves to the boat.</summary>
internal static class SignStage
{
    private static readonly Vector2 s_host = new(1.1f, 2.7f);

    public static UiNode Create()
    {
        var stage = ChapterStages.Stage("SignStage", 4);
        var lake = ChapterStages.Lake(Daylight.Dusk.Water);
        ChapterStages.Glitter(lake, 4);
        var posts = new MeshBuilder();
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            posts.Limb(new(side * 1.02f, -1, 5), new(side * 1.02f, 3.1f, 5), 0.06f, 0.055f, Inks.Gun, 7);
            ChapterStages.Ripple(lake, new(side * 1.02f, 5), 0.16f, 2);
        }

        var village = new MeshBuilder()
            .Add(new HouseLook(Hex("#9A7A6A"), Hex("#5B4350")) { Width = 5, Depth = 6, RoofHeight = 3, Seed = 8 }.Build(), new(-9, -1.9f, 34), yaw: 160, scale: 1.2f)
            .Add(new MeshBuilder().Box(new(0, 4, 0), new(2.6f, 8, 2.6f), Hex("#9A7A6A")).Loft(4, Hex("#5B4350"), new(8, 2.1f), new(13.5f, 0.05f)), new(8.5f, -1, 40), yaw: 16);
        // What the lake has taken besides: only wide windows see it.
        village.Add(Props.Car(Hex("#C8553A")), new(-4.9f, -0.85f, 6.2f), yaw: 64).Add(Dressing.NoSwimming(), new(4.7f, -0.7f, 4.4f), yaw: -14)
            .Add(Props.Lamp(lit: false), new(-8.4f, -1.6f, 12), yaw: 20).Add(Props.Lamp(lit: false), new(9.6f, -1.9f, 13), yaw: 196);
        Dressing.Reeds(village, new(-4.6f, 2.2f), new(1.1f, 0.7f), 34, 3, 0.8f);
        Dressing.Reeds(village, new(5.2f, 2.3f), new(1.2f, 0.6f), 38, 4, 0.9f);
        Dressing.Reeds(village, new(8.8f, 8), new(1.6f, 1), 30, 5, 1.1f);
        foreach ((var x, var z, var size) in (ReadOnlySpan<(float, float, float)>)[(-4.9f, 6.2f, 1.5f), (4.7f, 4.4f, 0.2f), (-8.4f, 12, 0.2f), (9.6f, 13, 0.2f)])
            ChapterStages.Ripple(lake, new(x, z), size, 2);
        ChapterStages.Show(stage, ChapterStages.Sky(Daylight.Dusk.Light, new(0.6f, 7.3f), 6.7f, high: 110), "Sky");
        ChapterStages.Show(stage, ChapterStages.Hills("#E08F68", "#B96F68", "#8A5A68"), "Hills");
        ChapterStages.Show(stage, village, "Village");
        ChapterStages.Show(stage, posts, "Posts");
        ChapterStages.AddPerson(stage, Cast.Rotling(RotlingType.Regular), new(s_host.X, -0.42f, s_host.Y), 188, Wave);
        ChapterStages.Ripple(lake, s_host, 0.34f, 3);
        foreach ((var type, var x, var z) in (ReadOnlySpan<(RotlingType, float, float)>)[
            (RotlingType.Slim, -3.4f, 13), (RotlingType.Tank, 3.8f, 16), (RotlingType.Hushling, -1.2f, 19)
        ])
        {
            ChapterStages.AddRotling(stage, type, new(x, -0.5f, z), 180 - x * 5, variation: 0.3f);
            ChapterStages.Ripple(lake, new(x, z), 0.4f, 2);
        }

        ChapterStages.ShowGround(stage, lake);
        var boat = stage.AddChild(new SceneObject("Boat") { Transform = { LocalPosition = new(0.05f, -0.2f, -1.5f), LocalRotation = Angles.ToRotation(0, 3) } });
        var lantern = new Vector3(0.12f, 1.08f, 1.62f);
        boat.Add(new MeshView
        {
            Mesh = BoatStage.Boat(Hex("#E8DCC2"), Hex("#C8553A"), length: 1).Add(Props.Lantern(), lantern, scale: 1.5f).ToMesh("SignBoat"),
            CastsShadow = false
        });
        boat.AddChild(Air.Shine(Colors.Lantern, 0.7f, 0.4f)).Transform.LocalPosition = lantern - new Vector3(0, 0, 0.4f);
        var film = ChapterStages.Film(stage, Daylight.Dusk.Light with { ToSun = new(-0.3f, 0.5f, -0.6f) }, new(0, 1.75f, -4.2f), new(0, 1.32f, 4), 46);
        // Whoever looks sits in the boat.
        foreach (var part in (ReadOnlySpan<string>)["Boat", "Camera"])
            stage.Find(part)!.Add(new Drifting());
        return film;
    }

    private static void Wave(Stance body, float time, IAnimationValues values)
    {
        var wave = Words.Wave(time * 2);
        body.Hips(new(0.02f, -0.03f, 0), 2, 0, 4);
        body.Turn(Bone.Spine, 2, 2, -2);
        body.Turn(Bone.Chest, 4, -4, -4);
        body.Turn(Bone.Head, 2, 4, 16);
        body.Foot(0, new(0.02f, 0, -0.08f), yaw: 18);
        body.Foot(3, new(-0.03f, 0, 0.1f), yaw: -8);
        body.Hand(0, new(0.5f + 0.07f * wave, 1.94f, 0.12f), Angles.ToRotation(-96, 0, -16 + 14 * wave));
        body.Hand(3, new(-0.3f, 0.9f, 0.12f), Angles.ToRotation(4, 0));
    }

    /// <summary>Slowly ahead, as boats do when nobody rows.</summary>
    private sealed class Drifting : SceneComponent
    {
        private const float Speed = 0.05f;

        protected override void OnFrame() => Transform.LocalPosition += new Vector3(0, 0, Speed * World.Clock.UnscaledDelta);
    }
}
