namespace Ashmere.Content.Screens;

using Ashmere.Test;
using static Ashmere.Content.Kit;

public sealed class SessionStartPopupDesign : PopupDesign<SessionStartPopup>
{
    protected override SessionStartPopup Design(UiNode canvas)
    {
        var popup = new SessionStartPopup();
        var text = SessionStartPopup.ChooseText();
        canvas.Add(Dimmer());
        canvas.Add(Dialog(Icon(Icons.Steps, 130, Colors.Lantern), out var title, out var message,
            Button(text.Close).Does(popup.OnCloseClicked).TestId(UIElements.SessionStartPopup.Action.OK).Out(out UiButton close)));
        (title.Text, message.Text, popup.CloseButton) = (text.Title, text.Message, close);
        return popup;
    }
}
