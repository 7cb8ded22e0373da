using Ashmere.Client.Services;
using Ashmere.UX.Popup;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class GeoblockingPopupDesign : PopupDesign<GeoblockingPopup>
{
    protected override GeoblockingPopup Design(UiNode canvas)
    {
        canvas.Add(Dimmer());
        canvas.Add(Dialog(Icon(Icons.Globe, 130, Colors.Bone), out UiText title, out UiText message,
            Localized(Button("", icon: Icons.Mail, large: true), "Map.ContentNotAvailable.Preregister").Out(out UiButton register),
            Localized(Button("", ButtonKind.Third, Icons.Help), "LocationPermissionPopup.Button.Help").With(new NeedsHelpDesk()).Out(out UiButton help)));
        Localized(title.Owner, "Map.ContentNotAvailable.Title");
        Localized(message.Owner, "Map.ContentNotAvailable.Message");
        return new GeoblockingPopup { PreRegisterButton = register, HelpButton = help };
    }
}
