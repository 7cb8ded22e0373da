using System.Numerics;
using Ashmere.Combat;
using Korvane.Engine;

namespace Ashmere.Content.Screens;

/// <summary>The scene of fights: the player's eye, and room for a place around it.</summary>
public sealed class CombatDesign : SceneDesign
{
    public override IEnumerable<SceneObject> Build()
    {
        SceneObject eye = Node("CombatCamera", new Camera { FieldOfView = 62, Near = 0.05f, Far = 1500 }, new CameraSwayView(), new CombatCamera());
        // So near that words over close enemies stay as large as elsewhere on the screen.
        eye.AddChild(new UiNode("Labels") { new Canvas { Mode = CanvasMode.Camera, Camera = eye.Get<Camera>(), PlaneDistance = 5, TakesInput = false } });
        eye.Transform.LocalPosition = new Vector3(0.05f, 1.62f, -0.3f);
        eye.Transform.LookAt(new Vector3(0, 1.5f, 10));
        yield return eye;
        yield return Node("GroundPlane", new GroundPlane());
        yield return Node("Environment", new CombatEnvironmentLoader());
    }
}
