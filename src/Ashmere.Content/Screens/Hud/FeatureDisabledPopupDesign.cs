/*
 * Lays out the popup that tells the player a feature is closed, over a dimmed canvas. Design binds
 * description and buttons to FeatureDisabledViewModel and hands its controller to the popup, while
 * Preview fills the same popup with sample arguments.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class FeatureDisabledPopupDesign : PopupDesign<FeatureDisabledPopup>
{
    protected override FeatureDisabledPopup Design(UiNode canvas)
    {
        canvas.Add(Dimmer());
        var root = new UiNode("Closed") { ViewModel(out FeatureDisabledViewModel vm).Out(out var controller) }.Fill();
        // Fills everything behind the dialog and is added before it, so the dialog lies on top and
        // only taps beside it arrive here. They do the same as the first button.
        root.Add(new UiNode("Beside") { new UiHitArea(), new UiButton() }.Fill().Beyond().BindClick("ContinuePlaying"));
        root.Add(Dialog(Icon(Icons.Lock, 120, Colors.Lantern), out var title, out var message,
            Localized(Button("", large: true), "FeatureDisabledPopup.Continue").BindActive(() => vm.IsContinueButtonEnabled).BindClick("ContinuePlaying"),
            Localized(Button("", ButtonKind.Second), "FeatureDisabledPopup.Update").BindActive(() => vm.IsUpdateAvailable).BindClick("OpenUpdate"),
            Localized(Button("", ButtonKind.Third, Icons.Help), "FeatureDisabledPopup.Help").With(new NeedsHelpDesk()).BindClick("OpenUpdateInfo")));
        Localized(title.Owner, "FeatureDisabledPopup.Title");
        message.Owner.BindValue(() => vm.Description);
        canvas.Add(root);
        return new FeatureDisabledPopup { Controller = controller };
    }

    protected override void Preview(FeatureDisabledPopup popup) => popup.Init(FeatureDisabledPopupMode.SharedRegion, PreviewGame.Current.Player.Player, true, null);
}
