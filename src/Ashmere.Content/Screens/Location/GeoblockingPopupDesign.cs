/*
 * Lays out the notice that the map's content is not available here, with one button to preregister
 * and one for help. The popup gets both buttons as references, and no click is bound here.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class GeoblockingPopupDesign : PopupDesign<GeoblockingPopup>
{
    protected override GeoblockingPopup Design(UiNode canvas)
    {
        canvas.Add(Dimmer());
        canvas.Add(Dialog(Icon(Icons.Globe, 130, Colors.Bone), out var title, out var message,
            Localized(Button("", icon: Icons.Mail, large: true), "Map.ContentNotAvailable.Preregister").Out(out UiButton register),
            Localized(Button("", ButtonKind.Third, Icons.Help), "LocationPermissionPopup.Button.Help").With(new NeedsHelpDesk()).Out(out UiButton help)));
        // The dialog hands out text components, while Localized works on nodes, hence Owner.
        Localized(title.Owner, "Map.ContentNotAvailable.Title");
        Localized(message.Owner, "Map.ContentNotAvailable.Message");
        return new GeoblockingPopup { PreRegisterButton = register, HelpButton = help };
    }
}
