/*
 * Asks the player a question in a dialog whose optional parts follow a view model. The long
 * details show unless the content is simplified, and the bobbing hand has a switch of its own. The
 * hand moves inside a node of fixed height, so the column around it keeps still.
 */
namespace Ashmere.Content.Screens;

using Ashmere.UX.ViewModel;
using static Ashmere.Content.Kit;

public sealed class IDFACustomPopupDesign : PopupDesign<IDFACustomPopup>
{
    protected override IDFACustomPopup Design(UiNode canvas)
    {
        var popup = new IDFACustomPopup();
        canvas.Add(Dimmer(0.35f));
        canvas.Add(new UiNode("Question")
        {
            ViewModel(out IDFACustomViewModel vm).Out(out var controller),
            Dialog(Icon(Icons.Person, 140, Colors.Bone), out var title, out var message,
                Localized(Text("", Lettering.Body with { Size = 34, LineHeight = 1.42f }, Colors.Ash, At.Middle, wrap: true), "IDFACustomPopup.Details")
                    .BindActive(() => vm.ShowSimplifiedContent, negate: true),
                new UiNode("Hint") { new UiNode("Hand") { new Bobbing(), Icon(Icons.Down, 72, Colors.Ember).Anchor(At.Middle) }.Fill() }.Size(0, 72)
                    .BindActive(() => vm.ShowRotlingHand),
                Localized(Button("", large: true), "IDFACustomPopup.Close").BindClick("OnCloseClick")),
        }.Fill());
        Localized(title.Owner, "IDFACustomPopup.Title");
        Localized(message.Owner, "IDFACustomPopup.Message");
        // Preview binds its model through this controller, so it has to be set before the popup is
        // returned.
        popup.Controller = controller;
        return popup;
    }

    /// <summary>
    /// These values show both optional parts at once.
    /// </summary>
    protected override void Preview(IDFACustomPopup popup) => popup.Controller.Bind(new IDFACustomViewModel(showSimplifiedContent: false, showRotlingHand: true, null));
}
