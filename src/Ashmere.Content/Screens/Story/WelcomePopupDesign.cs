namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>The game's name over the water.</summary>
public sealed class WelcomePopupDesign : PopupDesign<WelcomePopup>
{
    protected override WelcomePopup Design(UiNode canvas)
    {
        canvas.Add(new UiNode("Poster")
        {
            new UiGroup(),
            new UiHitArea(),
            Shape(Colors.Ink).Fill().Beyond(),
            new UiNode("Picture") { ChapterStages.Harbour().Fill().Beyond() }.Fill(-30),
            new UiNode("Sign")
            {
                new UiShape { Color = Colors.Lantern, Corners = new Corners(36, 24), Shadow = new Shadow(14, 0, Colors.Ink), TakesInput = false },
                new UiNode("Line") { new UiShape { Color = Color.Clear, Corners = new Corners(26, 16), Border = 8, BorderColor = Colors.Ink, TakesInput = false } }.Fill(12),
                Shrinking(Text("ASHMERE", Lettering.Logo, Colors.Ink, At.Middle), 100).Fill(40, 0, 40, 0),
            }.Size(860, 300).Anchor(At.Top, 0, -460),
        }.Fill());
        return new WelcomePopup { SortOnTopDepth = true, Animator = canvas.Parent!.Add(new Animator { Controller = ChapterPopupDesign.Course, Unscaled = true }) };
    }
}
