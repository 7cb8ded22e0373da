namespace Ashmere.Content.Screens;

using Ashmere.Test;
using static Ashmere.Content.Kit;

public sealed class SessionStartPopupDesign : PopupDesign<SessionStartPopup>
{
    protected override SessionStartPopup Design(UiNode canvas)
    {
        var popup = new SessionStartPopup();
        canvas.Add(Dimmer());
        canvas.Add(Dialog(Icon(Icons.Steps, 130, Colors.Lantern), out var title, out var message,
            Localized(Button(""), "SessionStartPopup.Close").Does(popup.OnCloseClicked).TestId(UIElements.SessionStartPopup.Action.OK).Out(out UiButton close)));
        Localized(title.Owner, "SessionStartPopup.Title");
        Localized(message.Owner, "SessionStartPopup.Message");
        popup.CloseButton = close;
        return popup;
    }
}
