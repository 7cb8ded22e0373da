namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class TermsChangedPopupDesign : PopupDesign<TermsChangedPopup>
{
    protected override TermsChangedPopup Design(UiNode canvas)
    {
        var popup = MessagePopupDesign.Fill(
            new TermsChangedPopup(), canvas, Icon(Icons.Terms, 140, Colors.Bone));
        popup.MessageLabel.TakesInput = true;
        popup.Links = popup.MessageLabel.Owner.Add(new TextMeshLink());
        return popup;
    }

    protected override void Preview(TermsChangedPopup popup) => popup.Initialize(
        Localization.Instance.GetText("TermsOfService.Changed.Title"), Localization.Instance.GetText("TermsOfService.Changed.Message"), showCloseButton: true);
}
