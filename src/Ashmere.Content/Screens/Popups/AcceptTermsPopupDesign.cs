using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class AcceptTermsPopupDesign : PopupDesign<AcceptTermsPopup>
{
    protected override AcceptTermsPopup Design(UiNode canvas)
    {
        var accept = Localized(Button("", large: true), "TermsOfService.Accept");
        var dialog = Dialog(Icon(Icons.Story, 140, Colors.Bone).Anchor(At.Middle), "", "", accept);
        dialog.Add(new Entrance());
        Localized(dialog.Find("Title")!, "TermsOfService.Title");
        var message = Localized(dialog.Find("Message")!, "TermsOfService.Message");
        message.Get<UiText>()!.TakesInput = true;
        canvas.Add(Dimmer(0.35f));
        canvas.Add(dialog);
        return new AcceptTermsPopup { AcceptButton = accept.Get<UiButton>()!, Links = message.Add(new TextMeshLink()) };
    }
}
