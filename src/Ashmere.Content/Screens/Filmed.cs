using Ashmere.Client.Services;
using Ashmere.Content.Portraits;
using Ashmere.UX;
using Korvane.Engine;

namespace Ashmere.Content.Screens;

/// <summary>A stage of its own as a moving picture on a canvas.</summary>
internal static class Filmed
{
    private const string Layer = "UI3D";

    /// <param name="stage">
    /// Stands far from the world and from other stages. Shadows fall on the ground at height 0 only. Who adds something later
    /// puts it on the layer of the stage.
    /// </param>
    /// <param name="shot">How the camera sees it, from the stage's own place.</param>
    /// <param name="light">That of the stage alone.</param>
    /// <param name="far">How far the camera sees, in metres.</param>
    public static UiNode Create(SceneObject stage, Shot shot, LightPalette light, float far = 30)
    {
        Picture picture = Picture.ForCamera(shot.Width, shot.Height);
        stage.AddChild(new SceneObject("Camera") { Transform = { LocalPosition = shot.Eye, LocalRotation = shot.Turn } }).Add(new Camera
        {
            FieldOfView = shot.FieldOfView,
            Near = 0.05f,
            Far = far,
            Depth = -100,
            // The ground of the map may reach this far.
            CullingMask = Layers.Mask(Layer),
            Background = CameraBackground.Color,
            Fog = false,
            Light = light,
            Target = picture,
        });
        stage.MoveToLayer(Layers.Number(Layer));
        return new UiNode(stage.Name) { new UiImage { Sprite = picture, TakesInput = false }, new StageView { Stage = stage } };
    }
}
