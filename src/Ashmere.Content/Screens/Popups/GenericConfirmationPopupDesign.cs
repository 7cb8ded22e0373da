using Ashmere.UX.Popup;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class GenericConfirmationPopupDesign : PopupDesign<GenericConfirmationPopup>
{
    protected override GenericConfirmationPopup Design(UiNode canvas)
    {
        var popup = new GenericConfirmationPopup();
        UiNode yes = Button("", large: true).Out(out UiButton yesButton).Out(out UiText yesLabel);
        UiNode no = Button("", ButtonKind.Third).Out(out UiButton noButton).Out(out UiText noLabel);
        yesButton.Clicked = [popup.OnYesClick];
        noButton.Clicked = [popup.OnNoClick];
        UiNode dialog = Dialog(Icon(Icons.Help, 130, Colors.Lantern).Anchor(At.Middle), "", "", yes, no);
        dialog.Add(new Entrance());
        canvas.Add(Dimmer());
        canvas.Add(dialog);
        (popup.YesButton, popup.YesLabel, popup.NoButton, popup.NoLabel) = (yesButton, yesLabel, noButton, noLabel);
        (popup.Title, popup.Message) = (dialog.Find("Title")!.Get<UiText>()!, dialog.Find("Message")!.Get<UiText>()!);
        return popup;
    }

    protected override void Preview(GenericConfirmationPopup popup) =>
        popup.Show("Leave", "Stay", "You can come back in two days. Your gifts stay with the guild.", "Leave the Night Ferry?", null, hideNoButton: false);
}
