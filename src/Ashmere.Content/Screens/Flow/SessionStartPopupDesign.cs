using Ashmere.Test;
using Ashmere.UX.Popup;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class SessionStartPopupDesign : PopupDesign<SessionStartPopup>
{
    protected override SessionStartPopup Design(UiNode canvas)
    {
        var popup = new SessionStartPopup();
        canvas.Add(Dimmer());
        canvas.Add(Dialog(Icon(Icons.Steps, 130, Colors.Lantern), out UiText title, out UiText message,
            Localized(Button(""), "SessionStartPopup.Close").Does(popup.OnCloseClicked).TestId(UIElements.SessionStartPopup.Action.OK).Out(out UiButton close)));
        Localized(title.Owner, "SessionStartPopup.Title");
        Localized(message.Owner, "SessionStartPopup.Message");
        popup.CloseButton = close;
        return popup;
    }
}
