namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class TermsChangedPopupDesign : PopupDesign<TermsChangedPopup>
{
    protected override TermsChangedPopup Design(UiNode canvas)
    {
        var popup = MessagePopupDesign.Fill(
            new TermsChangedPopup { Website = "https://ashmere.example" }, canvas, Icon(Icons.Story, 140, Colors.Bone));
        popup.MessageLabel.TakesInput = true;
        popup.Links = popup.MessageLabel.Owner.Add(new TextMeshLink());
        return popup;
    }

    protected override void Preview(TermsChangedPopup popup) => popup.Initialize(
        "Our terms have changed", "Read the new <link=\"tos\"><u>terms of use</u></link> and <link=\"privacy\"><u>privacy policy</u></link>.", showCloseButton: true);
}
