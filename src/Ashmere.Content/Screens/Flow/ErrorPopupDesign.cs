/*
 * Shows an error with a dying lantern, a reload button and a help button. MessagePopupDesign.Fill
 * does the shared layout and sets the popup's common parts; Design then adjusts the result. Those
 * steps must follow Fill, because they look up what it has built.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Audio;
using static Ashmere.Content.Kit;

public sealed class ErrorPopupDesign : PopupDesign<ErrorPopup>
{
    private static readonly VectorIcon s_flame = new VectorIcon("flame").Fill("M9 23c-8-8-3-16 1-22 4 4 16 12 9 22Z");

    protected override UISoundType Sound => UISoundType.Error;

    protected override ErrorPopup Design(UiNode canvas)
    {
        var help = Button("", ButtonKind.Third, Icons.Help).Out(out UiButton button).Out(out UiText label);
        var popup = MessagePopupDesign.Fill(
            new ErrorPopup { HelpButton = button, HelpButtonText = label }, canvas, Lantern(), Icons.Reload, help);
        // Both lookups go by node name and expect a hit. If Icon or Dimmer were renamed in the
        // shared layout, this would fail when the popup is built, not at compile time.
        popup.ReloadSign = popup.CloseButton.Owner.Find("Icon")!;
        // The scene behind an error is dark by itself.
        canvas.Find("Dimmer")!.Active = false;
        return popup;
    }

    /// <summary>
    /// Sample texts stand in for a real error, and the reload action does nothing.
    /// </summary>
    protected override void Preview(ErrorPopup popup) => popup.Initialize(
        "Connection lost", "101: The way to Ashmere is blocked. Check your connection, then load the game again.", "", "Reload", () => { }, null, null, true, null);

    /// <summary>A lantern that is about to go out.</summary>
    private static UiNode Lantern() => new UiNode("Lantern")
    {
        new UiNode("Handle") { new UiShape { Color = Color.Clear, Border = 9, BorderColor = Colors.Mist, Corners = new Corners(24, 0) } }.Size(49, 40).Anchor(At.Top, 0, 3),
        Shape(Colors.Ink).Size(31, 10).Anchor(At.Top, 0, -22).Named("Gap"),
        Shape(Colors.Mist).Size(74, 14).Anchor(At.Top, 0, -30).Named("Lid"),
        new UiNode("Glass") { new UiShape { Color = Color.Clear, Border = 9, BorderColor = Colors.Mist } }.Size(58, 70).Anchor(At.Top, 0, -50),
        Icon(s_flame, 24, Colors.Ember).Anchor(At.Top, -2, -86).Named("Flame"),
        Shape(Colors.Mist).Size(78, 16).Anchor(At.Top, 0, -126).Named("Foot"),
    }.Size(150, 160).Anchor(At.Middle);
}
