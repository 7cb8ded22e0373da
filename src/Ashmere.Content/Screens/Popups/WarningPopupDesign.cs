using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class WarningPopupDesign : PopupDesign<WarningPopup>
{
    protected override WarningPopup Design(UiNode canvas)
    {
        var popup = new WarningPopup();
        MessagePopupDesign.Dialog(popup, canvas, Icon(Icons.Info, 130, Colors.Lantern).Anchor(At.Middle));
        return popup;
    }

    protected override void Preview(WarningPopup popup) =>
        popup.Initialize("Storm ahead", "The lake road floods within the hour.", null, null, null, null, true, null);
}
