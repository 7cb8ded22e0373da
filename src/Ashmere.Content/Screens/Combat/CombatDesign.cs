namespace Ashmere.Content.Screens;

using Ashmere.Combat;
using Korvane.Sdk.UX.Popup;

/// <summary>The scene of fights: the player's eye, and room for a place around it.</summary>
public sealed class CombatDesign : SceneDesign
{
    public override IEnumerable<SceneObject> Build()
    {
        var eye = Node("CombatCamera", new Camera { FieldOfView = 62, Near = 0.05f, Far = 1500 }, new CameraSwayView(), new CombatCamera());
        // So near that words over close enemies stay as large as elsewhere on the screen.
        var labels = eye.AddChild(new UiNode("Labels")
        {
            new Canvas { Mode = CanvasMode.Camera, Camera = eye.Get<Camera>(), PlaneDistance = 5, TakesInput = false },
            new PopupFilter { DisableCanvas = true }
        });
        labels.Layer = Layers.Number("UI");
        eye.Transform.LocalPosition = new Vector3(0.05f, 1.62f, -0.3f);
        eye.Transform.LookAt(new Vector3(0, 1.5f, 10));
        eye.AddChild(PhotoboothDesign.WaterMark(eye, isShown: false));
        yield return eye;
        SceneObject home = OwnFloor.Create(), light = Node("Light", new OwnAir { Set = static world => OwnFloor.Light.ApplyTo(world.Use<WorldLight>()) });
        home.Active = light.Active = false;
        yield return Node("GroundPlane", new GroundPlane { Look = home }, home);
        yield return Node("ARLights", new ARLightsController { Lights = [light] }, light);
        yield return Node("Environment", new CombatEnvironmentLoader());
        yield return ThrowHint();
    }

    /// <summary>An apple that flies by itself, for who has never thrown one.</summary>
    private static SceneObject ThrowHint()
    {
        SceneObject apple = Ball("Apple", 0.07f, Color.Hex("#8DA33A")),
            finger = TutorialAssets.Gesture("Throw", TutorialAssets.Leading(new(-138, 138), new(120, 40), 2.2f, At.LowerRight));
        List<SceneObject> arc = [.. Enumerable.Range(0, 9).Select(i => Ball($"Drop{i}", 0.035f, Colors.Lantern))];
        var hint = Node("ThrowHint", [apple, finger, .. arc]);
        hint.Add(new GrenadeThrowTutorialView
        {
            Grenade = apple, Arc = arc, Finger = finger, FingerPivot = finger, ThrowStartingPosition = new(0.2f, 1.05f, 1.2f), ThrowForce = 8.4f, ThrowAngle = new(5, 36),
            ThrowAnimationDuration = 1.25f,
            // Long enough to read that something comes.
            IntroductionDelay = 3,
            // The hand always comes from the corner with the apples.
            FingerAngle = 0,
        });
        hint.Active = false;
        return hint;

        static SceneObject Ball(string name, float radius, Color ink) =>
            Node(name, new MeshView { Mesh = new MeshBuilder { Glow = 0.6f }.Ball(Vector3.Zero, radius, ink, 8, 6).ToMesh(name), CastsShadow = false });
    }
}
