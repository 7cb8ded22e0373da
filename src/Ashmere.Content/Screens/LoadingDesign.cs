/*
 * Builds the loading scene out of two roots, a camera and a canvas drawn through it. Build is an
 * iterator, so each root is made only when the caller asks for it.
 */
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
        // Label and pictures exist before the canvas because LoadingScreen refers to them. As
        // children they follow in drawing order, with the label last.
        var label = Text("", Lettering.Title with { Size = 56, Font = Fonts.Title(700) }, Colors.Bone, At.Middle);
        var picture = PageGround();
        var custom = new UiNode("Custom") { new UiImage().Out(out var image) }.Fill();
        yield return new UiNode("Canvas")
        {
            new Canvas { Mode = CanvasMode.Camera, Camera = camera },
            new LoadingScreen { LoadingLabel = label.Get<UiText>()!, TutorialScreen = picture, CustomScreen = image },
            picture,
            custom,
            label.Size(900, 80).Anchor(At.Bottom, 0, 150),
        };
    }
}
