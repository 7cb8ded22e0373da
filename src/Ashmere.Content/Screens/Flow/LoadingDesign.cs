namespace Ashmere.Content.Screens;

using Ashmere.States;
using Ashmere.Test;
using static Ashmere.Content.Kit;

public sealed class LoadingDesign : SceneDesign
{
    public override IEnumerable<SceneObject> Build()
    {
        // The lake has cameras of its own, because a picture of the season may stand in its place.
        var shore = Shore.Build();
        yield return shore;
        var camera = new Camera { CullingMask = 0, Background = CameraBackground.Picture };
        yield return Node("Camera", camera);
        yield return new UiNode("Canvas")
        {
            new Canvas { Mode = CanvasMode.Camera, Camera = camera },
            new UiNode("Custom") { new UiImage().Out(out var custom) }.Fill(),
            Shape(Colors.Ink.WithAlpha(0.5f), lower: Colors.Ink.WithAlpha(0)).Span(new(0, 0.74f), At.UpperRight).Beyond().Named("Evening"),
            Shape(Colors.Ink.WithAlpha(0), lower: Colors.Ink.WithAlpha(0.86f)).Span(At.LowerLeft, new(1, 0.3f)).Beyond().Named("Bank"),
            Column(22,
                Text("ASHMERE", Lettering.Logo, Colors.Bone, At.Middle).Named("Logo"),
                Rule()).Top(260, 150),
            new UiNode("Progress")
            {
                new UiRow { Spacing = 20, Align = At.Middle },
                Text("", Lettering.Title with { Size = 56, Font = Fonts.Title(700) }, Colors.Bone).Out(out UiText label),
                Waiting(),
            }.Size(900, 80).Anchor(At.Bottom, 0, 136).TestId(UIElements.Loading.MainLoadingScreen).Out(out var progress),
            new LoadingScreen { LoadingLabel = label, Progress = progress, TutorialScreen = shore, CustomScreen = custom },
        };
    }

    /// <summary>A waystone between two lines.</summary>
    private static UiNode Rule() => new UiNode("Rule")
    {
        new UiRow { Spacing = 22, Align = At.Middle, Stretch = false },
        Shape(Colors.Ember, 3).Size(200, 6),
        Shape(Colors.Ember, new Corners(13, 4)).Size(26, 34),
        Shape(Colors.Ember, 3).Size(200, 6),
    }.Size(0, 34);
}
