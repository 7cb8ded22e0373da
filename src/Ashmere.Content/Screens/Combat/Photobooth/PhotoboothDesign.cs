namespace Ashmere.Content.Screens;

using Ashmere.Combat;
using Ashmere.UX.UserInput;
using static Ashmere.Content.Kit;

/// <summary>The scene in which the player's things stand on his own floor. What he sees of his home is a camera's to show, or a developer's.</summary>
public sealed class PhotoboothDesign : SceneDesign
{
    public override IEnumerable<SceneObject> Build()
    {
        var eye = Node("CombatCamera", new Camera { FieldOfView = 62, Near = 0.05f, Far = 1500 }, new CameraSwayView(), new CombatCamera());
        eye.Transform.LocalPosition = new Vector3(0, 1.5f, 0);
        eye.Transform.LocalRotation = Angles.ToRotation(8, 0);
        eye.AddChild(WaterMark(eye));
        yield return eye;

        var plane = Node("Plane", new BoxCollider { Center = new Vector3(0, -1, 0), Size = new Vector3(2000, 2, 2000) });
        plane.Layer = Layers.Number("Floor");
        yield return Node("GroundPlane", new GroundPlane(), plane, OwnFloor.Create());
        yield return Node("Light", new OwnAir { Set = static world => OwnFloor.Light.ApplyTo(world.Use<WorldLight>()) });

        // Below every popup and display, so that their buttons come first.
        yield return new UiNode("Controls")
        {
            new Canvas { Mode = CanvasMode.Camera, Camera = eye.Get<Camera>() }, new UiNode("Fingers") { new UiHitArea(), new PhotoboothControls() }.Fill().Beyond()
        };
    }

    /// <summary>Tells on films and pictures where they come from.</summary>
    internal static SceneObject WaterMark(SceneObject eye, bool isShown = true)
    {
        var name = TextOverWorld("ASHMERE", Lettering.Title with { Size = 72, Spacing = 0.035f }, Colors.Bone).Anchor(At.LowerRight, -HudMargin, HudMargin);
        name.GetBelow<UiText>()!.Enabled = isShown;
        return new UiNode("WaterMark")
        {
            new Canvas { Mode = CanvasMode.Camera, Camera = eye.Get<Camera>(), SortingOrder = 1, TakesInput = false }, name,
            new Watermark { Image = name.GetBelow<UiText>()! }
        };
    }
}
