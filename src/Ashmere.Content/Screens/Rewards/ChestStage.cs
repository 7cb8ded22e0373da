using System.Numerics;
using Ashmere.Content.Portraits;
using Ashmere.UX.Popup;
using Korvane.Engine;

namespace Ashmere.Content.Screens;

/// <summary>Where the chest of a reward stands before its camera, far below the world.</summary>
internal static class ChestStage
{
    private static readonly Shot s_shot = new(new(-1.1f, 1.55f, 2.6f), new(0, 0.58f, 0), 39, 1080, 1080);

    /// <summary>The chest as a picture on a canvas.</summary>
    public static UiNode Create(out ChestBehaviour chest)
    {
        Picture picture = Picture.ForCamera(s_shot.Width, s_shot.Height);
        var stage = new SceneObject("ChestStage") { Transform = { LocalPosition = new Vector3(0, -4000, 0) } };
        stage.AddChild(new SceneObject("Camera") { Transform = { LocalPosition = s_shot.Eye, LocalRotation = s_shot.Turn } }).Add(new Camera
        {
            FieldOfView = s_shot.FieldOfView,
            Near = 0.05f,
            Far = 30,
            Depth = -100,
            Background = CameraBackground.Color,
            Fog = false,
            Light = Studio.Light,
            Target = picture,
        });
        chest = new ChestBehaviour { Stage = stage, StartPosition = new(0, -2.4f, 0) };
        return new UiNode("Chest") { new UiImage { Sprite = picture, TakesInput = false }, chest };
    }
}
