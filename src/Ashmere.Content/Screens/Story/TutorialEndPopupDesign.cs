namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class TutorialEndPopupDesign : NoticeDesign<TutorialEndPopup>
{
    protected override TutorialEndPopup Design(UiNode canvas) => new() { AcceptButton = Fill(canvas, Icon(Icons.Tag, 130, Colors.Lantern)) };
}
