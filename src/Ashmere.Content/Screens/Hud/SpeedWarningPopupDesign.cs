using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class SpeedWarningPopupDesign : PopupDesign<SpeedWarningPopup>
{
    protected override SpeedWarningPopup Design(UiNode canvas)
    {
        var popup = new SpeedWarningPopup();
        canvas.Add(Dimmer());
        canvas.Add(Dialog(Icon(Icons.Bike, 130, Colors.Lantern), out UiText title, out UiText message,
            Localized(Button("", large: true), "SpeedWarningPopup.Passenger").Does(popup.OnCloseWarningClick)));
        Localized(title.Owner, "SpeedWarningPopup.Title");
        Localized(message.Owner, "SpeedWarningPopup.Message");
        return popup;
    }
}
