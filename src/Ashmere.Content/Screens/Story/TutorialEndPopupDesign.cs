using Ashmere.UX.Popup;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class TutorialEndPopupDesign : NoticeDesign<TutorialEndPopup>
{
    protected override TutorialEndPopup Design(UiNode canvas) => new() { AcceptButton = Fill(canvas, Icon(Icons.Check, 130, Colors.Lantern)) };
}
