using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class ErrorDesign : SceneDesign
{
    public override IEnumerable<SceneObject> Build()
    {
        yield return new UiNode("Canvas") { new Canvas(), PageGround() };
    }
}
