using System.Numerics;
using Ashmere.Content.Portraits;
using Ashmere.UX;
using Korvane.Engine;

namespace Ashmere.Content.Screens;

/// <summary>A stage of its own as a moving picture on a canvas.</summary>
internal static class Filmed
{
    /// <param name="name">That of the node.</param>
    /// <param name="place">Where the stage stands, far from the world and from other stages. Shadows fall on the ground at height 0 only.</param>
    /// <param name="shot">How the camera sees it.</param>
    /// <param name="light">That of the stage alone.</param>
    /// <param name="stage">Takes what is to be seen.</param>
    public static UiNode Create(string name, Vector3 place, Shot shot, LightPalette light, out SceneObject stage)
    {
        Picture picture = Picture.ForCamera(shot.Width, shot.Height);
        stage = new SceneObject(name + "Stage") { Transform = { LocalPosition = place } };
        stage.AddChild(new SceneObject("Camera") { Transform = { LocalPosition = shot.Eye, LocalRotation = shot.Turn } }).Add(new Camera
        {
            FieldOfView = shot.FieldOfView,
            Near = 0.05f,
            Far = 30,
            Depth = -100,
            Background = CameraBackground.Color,
            Fog = false,
            Light = light,
            Target = picture,
        });
        return new UiNode(name) { new UiImage { Sprite = picture, TakesInput = false }, new StageView { Stage = stage } };
    }
}
