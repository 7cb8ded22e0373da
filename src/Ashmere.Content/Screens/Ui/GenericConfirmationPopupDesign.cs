namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class GenericConfirmationPopupDesign : PopupDesign<GenericConfirmationPopup>
{
    protected override GenericConfirmationPopup Design(UiNode canvas)
    {
        var popup = new GenericConfirmationPopup();
        canvas.Add(Dimmer());
        var signs = new UiNode("Signs")
        {
            Icon(Icons.Help, 130, Colors.Lantern).Anchor(At.Middle).Out(out var question),
            Icon(Icons.Info, 130, Colors.Lantern).Anchor(At.Middle).Out(out var notice),
        };
        canvas.Add(Dialog(signs, out var title, out var message,
            Button("", large: true).Does(popup.OnYesClick).Out(out UiButton yes).Out(out UiText yesLabel),
            Button("", ButtonKind.Third).Does(popup.OnNoClick).Out(out UiButton no).Out(out UiText noLabel)));
        (popup.Title, popup.Message, popup.QuestionSign, popup.NoticeSign) = (title, message, question, notice);
        (popup.YesButton, popup.YesLabel, popup.NoButton, popup.NoLabel) = (yes, yesLabel, no, noLabel);
        return popup;
    }

    protected override void Preview(GenericConfirmationPopup popup) =>
        popup.Show("Leave", "Stay", "You can come back in two days. Your gifts stay with the guild.", "Leave the Night Ferry?", null, hideNoButton: false);
}
