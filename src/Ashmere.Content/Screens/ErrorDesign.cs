using Ashmere.Content.Environments;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

/// <summary>The lake again, but it is night: the same place that the game loads at, so the player knows where he is.</summary>
public sealed class ErrorDesign : SceneDesign
{
    private static readonly Color s_dark = Color.Hex("#0C1A20");

    public override IEnumerable<SceneObject> Build()
    {
        yield return Shore.Build(Daylight.Night);
        var camera = new Camera { CullingMask = 0, Background = CameraBackground.Picture };
        yield return Node("Camera", camera);
        yield return new UiNode("Canvas")
        {
            new Canvas { Mode = CanvasMode.Camera, Camera = camera },
            Shape(s_dark.WithAlpha(0.5f), lower: s_dark.WithAlpha(0.78f)).Beyond().Named("Night"),
        };
    }
}
