using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class TransitionHUDDesign : HudDesign<TransitionHUD>
{
    protected override TransitionHUD Design(UiNode canvas)
    {
        canvas.Add(new UiNode("Curtain")
        {
            new UiGroup(),
            new UiShape { Color = Colors.Ink },
            Text("", Lettering.Title, Colors.Bone, At.Middle).Fill().Out(out var title),
        }.Beyond());
        return new TransitionHUD { Title = title.Get<UiText>()!, BaseSortingDepth = 90 };
    }

    protected override void Preview(TransitionHUD popup) => popup.Init(0, 2, 0, 2.5f);
}
