using Ashmere.States;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class LoadingDesign : SceneDesign
{
    public override IEnumerable<SceneObject> Build()
    {
        var label = Text("", Lettering.Title with { Size = 56, Font = Fonts.Title(700) }, Colors.Bone);
        var camera = new SceneObject("Camera");
        yield return camera;
        yield return new UiNode("Canvas")
        {
            // Popups open over it, so it mustn't lie over all cameras.
            new Canvas { Mode = CanvasMode.Camera, Camera = camera.Add<Camera>() },
            PageGround(),
            Row(20, label).Anchor(At.Bottom, 0, 150).Fit(),
        };
    }
}
