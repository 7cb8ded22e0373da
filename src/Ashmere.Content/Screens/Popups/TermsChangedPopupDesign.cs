using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class TermsChangedPopupDesign : PopupDesign<TermsChangedPopup>
{
    protected override TermsChangedPopup Design(UiNode canvas)
    {
        var popup = new TermsChangedPopup { Website = "https://ashmere.example" };
        MessagePopupDesign.Dialog(popup, canvas, Icon(Icons.Story, 140, Colors.Bone).Anchor(At.Middle));
        popup.MessageLabel.TakesInput = true;
        popup.Links = popup.MessageLabel.Owner.Add(new TextMeshLink());
        return popup;
    }

    protected override void Preview(TermsChangedPopup popup) => popup.Initialize(
        "Our terms have changed", "Read the new <link=\"tos\"><u>terms of use</u></link> and <link=\"privacy\"><u>privacy policy</u></link>.", showCloseButton: true);
}
