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
            new UiNode("Picture") { ChapterStages.Harbour().Fill() }.Fill(-30),
            Text("ASHMERE", Lettering.Logo, Colors.Ink, At.Middle).Top(236, 210),
        }.Fill());
        return new WelcomePopup { SortOnTopDepth = true, Animator = canvas.Parent!.Add(new Animator { Controller = ChapterPopupDesign.Course, Unscaled = true }) };
    }
}
