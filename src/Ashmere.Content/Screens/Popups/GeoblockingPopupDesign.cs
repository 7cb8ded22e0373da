using Ashmere.UX.Popup;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class GeoblockingPopupDesign : PopupDesign<GeoblockingPopup>
{
    protected override GeoblockingPopup Design(UiNode canvas)
    {
        var register = Localized(Button("", icon: Icons.Mail, large: true), "Map.ContentNotAvailable.Preregister");
        var help = Localized(Button("", ButtonKind.Third, Icons.Help), "LocationPermissionPopup.Button.Help");
        var dialog = Dialog(Icon(Icons.Globe, 130, Colors.Bone).Anchor(At.Middle), "", "", register, help);
        dialog.Add(new Entrance());
        Localized(dialog.Find("Title")!, "Map.ContentNotAvailable.Title");
        Localized(dialog.Find("Message")!, "Map.ContentNotAvailable.Message");
        canvas.Add(Dimmer());
        canvas.Add(dialog);
        return new GeoblockingPopup { PreRegisterButton = register.Get<UiButton>()!, HelpButton = help.Get<UiButton>()! };
    }
}
