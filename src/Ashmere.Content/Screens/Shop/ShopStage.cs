namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Portraits;
using static Ashmere.Content.Kit;
using static Korvane.Engine.Color;

/// <summary>The trader's shop as a picture above a sheet.</summary>
internal static class ShopStage
{
    /// <summary>How much of the screen the picture takes from above.</summary>
    public const float Height = 1500;

    /// <summary>How far it goes on below that, for taller windows.</summary>
    private const float Below = 700;

    private static readonly Shot s_shelf = new(new(0, 1.55f, -8.2f), new(0, 0.807f, 0), 23.65f);
    private static readonly Shot s_trader = new(new(0, 1.66f, -5.6f), new(0, 1.568f, 0), 23.65f);
    private static readonly Shot s_counter = new(new(0, 1.5f, -6.6f), new(0, 1.1f, 0), 35.1f);
    private static readonly LightPalette s_light = Daylight.Night.Light with
    {
        ToSun = Vector3.Normalize(new(-0.3f, 0.6f, -0.8f)),
        Sun = Hex("#E8A868"),
        AmbientUp = new(0.44f, 0.46f, 0.5f),
        AmbientSide = new(0.4f, 0.38f, 0.42f),
        AmbientDown = new(0.4f, 0.3f, 0.24f),
    };

    /// <summary>An empty place on the shelf.</summary>
    /// <param name="missing">Shows what stood there.</param>
    public static UiNode CreateShelf(out UiImage missing)
    {
        var stage = Create("ShelfStage", -3000, TradersShop.EmptyPlace(out var empty));
        stage.AddChild(Sitting(new(0.04f, empty, -0.02f), 10, 2.1f));
        return Framed(stage, s_shelf,
            Glow(120, 240, 840, 820, 0.3f),
            new UiNode("Missing") { new UiImage { KeepProportions = true, TakesInput = false }.Out(out missing) }.Size(180, 180).Anchor(At.Top, At.Middle, 0, -824));
    }

    /// <summary>What is for sale stands on the counter.</summary>
    /// <param name="ware">Takes the thing itself, as tall as a chest.</param>
    /// <param name="picture">All that is to be seen of the shop.</param>
    public static UiNode CreateCounter(out SceneObject ware, out SceneObject picture)
    {
        var stage = Create("CounterStage", -3100, TradersShop.LowCounter());
        ware = stage.AddChild(new SceneObject("Ware")
        {
            Transform = { LocalPosition = new(0.04f, 0.41f, 0), LocalRotation = Angles.ToRotation(0, 202), LocalScale = new Vector3(1.22f) }
        });
        var lamp = new MeshBuilder().Add(Props.Lantern(), default, scale: 1.9f).Limb(new(0, 0.4f, 0), new(0, 2.4f, 0), 0.008f, 0.008f, Inks.Gun, 4);
        stage.AddChild(new SceneObject("Lamp") { Transform = { LocalPosition = new(0.98f, 2.16f, 0.5f), LocalRotation = Angles.ToRotation(0, 20) } })
            .Add(new MeshView { Mesh = lamp.ToMesh("ShopLamp"), CastsShadow = false });
        var scene = Framed(stage, s_counter, Glow(537, 0, 680, 680, 0.4f), Shape(Colors.Ink.WithAlpha(0.94f), lower: Colors.Ink.WithAlpha(0)).Top(370));
        picture = scene.Find("Picture")!;
        return scene;
    }

    /// <summary>The trader doesn't know either.</summary>
    public static UiNode CreateTrader()
    {
        var stage = Create("TraderStage", -3200, TradersShop.Counter());
        stage.AddChild(Sitting(new(-0.62f, 1.015f, -0.66f), -22, 0.8f));
        var trader = Cast.Trader().Copy();
        (trader.Transform.LocalPosition, trader.Transform.LocalRotation) = (new(0.04f, 0, 0.1f), Angles.ToRotation(0, 180));
        trader.Get<Animator>()!.Controller = new AnimatorController { Rig = Skeleton.Rig, Parameters = [], Layers = [new AnimatorLayer("Base", Words.Loop("Shrug", 4.6f, Shrug))] };
        stage.AddChild(trader);
        return Framed(stage, s_trader, Glow(100, 340, 880, 880, 0.2f));
    }

    private static void Shrug(Stance body, float time, IAnimationValues values)
    {
        var breath = Words.Wave(time);
        body.Hips(new(0, -0.012f, 0), yaw: 2);
        body.Turn(Bone.Chest, -2 - breath, 0, 2);
        body.Turn(Bone.Head, 2, -4 + 4 * breath, 10);
        body.Foot(0, new(0.04f, 0, -0.03f), yaw: 16);
        body.Foot(3, new(-0.03f, 0, 0.05f), yaw: -14);
        body.Hand(0, new(0.6f, 1.42f + 0.012f * breath, 0.22f), Angles.ToRotation(-40, 40, 95));
        body.Hand(3, new(-0.6f, 1.38f + 0.012f * breath, 0.22f), Angles.ToRotation(-40, -40, -95));
    }

    private static SceneObject Create(string name, float x, MeshBuilder solids)
    {
        var stage = new SceneObject(name) { Transform = { LocalPosition = new(x, 0, 0) } };
        stage.AddChild(new SceneObject("Solids")).Add(new MeshView { Mesh = solids.ToMesh(name), CastsShadow = false });
        return stage;
    }

    private static UiNode Framed(SceneObject stage, Shot shot, params ReadOnlySpan<SceneObject> over)
    {
        var scene = new UiNode("Scene")
        {
            new FadeEntrance(),
            new UiHitArea(),
            Shape(Hex("#2B403E")).Fill(),
        }.Fill();
        var picture = new UiNode("Picture")
        {
            // It grows upwards as well, where nobody sees it, so that all stays in its place.
            Filmed.Create(stage, shot.Grown(1 + 2 * Below / Height), s_light).Fill(0, -Below, 0, -Below),
        }.Size(1080, Height).Anchor(At.Top);
        foreach (var part in over)
            picture.Add(part);
        scene.Add(picture);
        return scene;
    }

    private static UiNode Glow(float x, float y, float width, float height, float strength) =>
        new UiNode("Glow") { new UiShape { Color = Clear, Corners = width / 2, Shadow = new Shadow(0, width / 3, Hex("#FFCD6E").WithAlpha(strength)), TakesInput = false } }
            .Size(width / 2, height / 2).Anchor(At.UpperLeft, At.Middle, x + width / 2, -y - height / 2);

    /// <summary>A mouse that looks up once.</summary>
    private static SceneObject Sitting(Vector3 place, float yaw, float scale)
    {
        var mouse = new SceneObject("Mouse") { Transform = { LocalPosition = place, LocalRotation = Angles.ToRotation(0, yaw), LocalScale = new Vector3(scale) } };
        mouse.Add(new MeshView { Mesh = Mouse.Body().ToMesh("MouseBody"), CastsShadow = false });
        var head = mouse.AddChild(new SceneObject("Head") { Transform = { LocalPosition = Mouse.Neck } });
        head.Add(new MeshView { Mesh = Mouse.Head().ToMesh("MouseHead"), CastsShadow = false });
        head.Add(new Glance());
        return mouse;
    }
}
