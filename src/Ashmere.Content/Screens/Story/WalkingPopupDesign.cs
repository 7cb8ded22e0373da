using Ashmere.UX.Popup;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class WalkingPopupDesign : NoticeDesign<WalkingPopup>
{
    protected override WalkingPopup Design(UiNode canvas) => new() { ClosePopup = Fill(canvas, Icon(Icons.Steps, 130, Colors.Lantern)) };

    protected override void Preview(WalkingPopup popup) => popup.Init(PreviewGame.Current.Pipeline, static () => { });
}
