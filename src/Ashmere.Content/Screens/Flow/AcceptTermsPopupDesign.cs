/*
 * Asks the player to accept the terms of service, in a dialog that offers a single button and no
 * way to close it otherwise.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Test;
using static Ashmere.Content.Kit;

public sealed class AcceptTermsPopupDesign : PopupDesign<AcceptTermsPopup>
{
    protected override AcceptTermsPopup Design(UiNode canvas)
    {
        canvas.Add(Dimmer(0.35f));
        canvas.Add(Dialog(Icon(Icons.Terms, 140, Colors.Bone), out var title, out var message,
            Localized(Button("", large: true), "TermsOfService.Accept").TestId(UIElements.AcceptTermsPopup.Action.Agree).Out(out UiButton accept)));
        Localized(title.Owner, "TermsOfService.Title");
        Localized(message.Owner, "TermsOfService.Message");
        // The message must take input, or taps would not reach the links in it.
        message.TakesInput = true;
        return new AcceptTermsPopup { AcceptButton = accept, Links = message.Owner.Add(new TextMeshLink()) };
    }
}
