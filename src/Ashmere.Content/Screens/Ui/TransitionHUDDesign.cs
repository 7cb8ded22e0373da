using Ashmere.UX.Popup;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class TransitionHUDDesign : HudDesign<TransitionHUD>
{
    protected override TransitionHUD Design(UiNode canvas)
    {
        canvas.Add(new UiNode("Curtain")
        {
            new UiGroup(),
            PageGround(),
            Waiting().Anchor(At.Middle),
            Text("", Lettering.Title, Colors.Bone, At.Middle).Anchor(At.Middle, 0, 90).Out(out var title),
        }.Fill());
        return new TransitionHUD { Title = title.Get<UiText>()!, SortOnTopDepth = true };
    }

    protected override void Preview(TransitionHUD popup) => popup.Init(0, 2, 0, 2.5f);
}
