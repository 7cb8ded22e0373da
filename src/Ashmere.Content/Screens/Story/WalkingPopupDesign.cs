namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class WalkingPopupDesign : NoticeDesign<WalkingPopup>
{
    protected override WalkingPopup Design(UiNode canvas) => new() { ClosePopup = Fill(canvas, Icon(Icons.Steps, 130, Colors.Lantern)) };

    protected override void Preview(WalkingPopup popup) => popup.Init(PreviewGame.Current.Pipeline, static () => { });
}
