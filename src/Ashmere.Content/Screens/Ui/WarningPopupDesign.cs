namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class WarningPopupDesign : PopupDesign<WarningPopup>
{
    protected override WarningPopup Design(UiNode canvas) =>
        MessagePopupDesign.Fill(new WarningPopup { Additive = true, SortOnTopDepth = true }, canvas, Icon(Icons.Info, 130, Colors.Lantern));

    protected override void Preview(WarningPopup popup) => popup.Initialize("Storm ahead", "The lake road floods within the hour.", showCloseButton: true);
}
