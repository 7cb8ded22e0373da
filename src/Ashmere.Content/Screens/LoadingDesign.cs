using Ashmere.States;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class LoadingDesign : SceneDesign
{
    public override IEnumerable<SceneObject> Build()
    {
        var camera = new Camera();
        yield return Node("Camera", camera);
        var label = Text("", Lettering.Title with { Size = 56, Font = Fonts.Title(700) }, Colors.Bone);
        yield return new UiNode("Canvas")
        {
            new Canvas { Mode = CanvasMode.Camera, Camera = camera },
            PageGround(),
            Row(20, label).Anchor(At.Bottom, 0, 150).Fit(),
        };
    }
}
