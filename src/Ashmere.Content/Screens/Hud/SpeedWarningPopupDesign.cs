/*
 * Lays out the speed warning as a dialog with one button, whose click goes to the popup.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class SpeedWarningPopupDesign : PopupDesign<SpeedWarningPopup>
{
    protected override SpeedWarningPopup Design(UiNode canvas)
    {
        // Made before the dialog, since the button takes its handler from this very instance.
        var popup = new SpeedWarningPopup();
        canvas.Add(Dimmer());
        canvas.Add(Dialog(Icon(Icons.Bike, 130, Colors.Lantern), out var title, out var message,
            Localized(Button("", large: true), "SpeedWarningPopup.Passenger").Does(popup.OnCloseWarningClick)));
        Localized(title.Owner, "SpeedWarningPopup.Title");
        Localized(message.Owner, "SpeedWarningPopup.Message");
        return popup;
    }
}
