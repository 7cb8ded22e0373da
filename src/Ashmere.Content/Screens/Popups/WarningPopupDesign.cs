using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class WarningPopupDesign : PopupDesign
{
    protected override PopupBase Design(UiNode canvas)
    {
        var popup = new WarningPopup();
        MessagePopupDesign.Dialog(popup, canvas, Icon(Icons.Info, 130, Colors.Lantern).Anchor(At.Middle));
        return popup;
    }
}
