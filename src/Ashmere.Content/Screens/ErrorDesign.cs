using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class ErrorDesign : SceneDesign
{
    public override IEnumerable<SceneObject> Build()
    {
        var camera = new Camera();
        yield return Node("Camera", camera);
        yield return new UiNode("Canvas") { new Canvas { Mode = CanvasMode.Camera, Camera = camera }, PageGround() };
    }
}
