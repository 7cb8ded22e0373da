namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>The town's sign, which is older than the lake.</summary>
public sealed class WelcomePopupDesign : PopupDesign<WelcomePopup>
{
    protected override WelcomePopup Design(UiNode canvas)
    {
        canvas.Add(new UiNode("Poster")
        {
            new UiHitArea(),
            Shape(Colors.Ink).Fill(-ChapterPopupDesign.Rise).Beyond(),
            new UiNode("Picture") { SignStage.Create().Fill().Beyond() }.Fill(-30),
            new UiNode("Sign")
            {
                new UiShape { Color = Colors.Lantern, Corners = new Corners(40, 24), Shadow = new Shadow(14, 0, Colors.Ink), TakesInput = false },
                // As high as the water once stood.
                Shape(Color.Hex("#E0A33E"), new Corners(0, 14)).Bottom(84, 14).Named("Tide"),
                new UiNode("Line") { new UiShape { Color = Color.Clear, Corners = new Corners(26, 14), Border = 10, BorderColor = Colors.Ink, TakesInput = false } }.Fill(14),
                Localized(Text("", Lettering.Heading with { Size = 56 }, Colors.Ink, At.Middle), "WelcomePopup.Title").Top(60, 58, 40),
                Shrinking(Text("ASHMERE", Lettering.Logo with { Size = 188, Spacing = 0.03f }, Colors.Ink, At.Middle), 100).Top(184, 122, 40),
                Localized(Text("", Lettering.Subheading with { Size = 44 }, Colors.Ink, At.Middle), "WelcomePopup.Text").Top(48, 314, 40),
            }.Size(800, 440).Anchor(At.Top, 0, -496),
        }.Fill());
        return new WelcomePopup { SortOnTopDepth = true, Animator = canvas.Parent!.Add(new Animator { Controller = ChapterPopupDesign.Course(1.6f), Unscaled = true }) };
    }
}
