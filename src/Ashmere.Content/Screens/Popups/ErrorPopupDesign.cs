using Ashmere.Audio;
using Ashmere.UX.Popup;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class ErrorPopupDesign : PopupDesign<ErrorPopup>
{
    protected override UISoundType Sound => UISoundType.Error;

    /// <summary>A lantern that is about to go out.</summary>
    internal static UiNode Lantern() => new UiNode("Lantern")
    {
        new UiNode("Handle") { new UiShape { Color = Color.Clear, Border = 12, BorderColor = Colors.Mist, Corners = new Corners(32, 4) } }.Size(64, 44).Anchor(At.Top),
        Shape(Colors.Mist, 4).Size(98, 18).Anchor(At.Top, 0, -38).Named("Lid"),
        new UiNode("Glass") { new UiShape { Color = Color.Clear, Border = 14, BorderColor = Colors.Mist, Corners = 4 } }.Size(74, 86).Anchor(At.Top, 0, -62),
        Shape(Colors.Ember, new Corners(14, 9)).Size(20, 30).Anchor(At.Top, 0, -106).Named("Flame"),
        Shape(Colors.Mist, 4).Size(106, 20).Anchor(At.Top, 0, -160).Named("Foot"),
    }.Size(110, 184).Anchor(At.Middle);

    protected override ErrorPopup Design(UiNode canvas)
    {
        UiNode help = Button("", ButtonKind.Third, Icons.Help).Out(out UiButton button).Out(out UiText label);
        ErrorPopup popup = MessagePopupDesign.Fill(
            new ErrorPopup { HelpButton = button, HelpButtonText = label }, canvas, Lantern(), Icons.Reload, help);
        // The scene behind an error is dark by itself.
        canvas.Find("Dimmer")!.Active = false;
        return popup;
    }

    protected override void Preview(ErrorPopup popup) => popup.Initialize(
        "Connection lost", "101: The way to Ashmere is blocked. Check your connection, then load the game again.", "", "Reload", () => { }, null, null, true, null);
}
