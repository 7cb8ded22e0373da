namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class TransitionHUDDesign : HudDesign<TransitionHUD>
{
    protected override TransitionHUD Design(UiNode canvas)
    {
        canvas.Add(new UiNode("Curtain")
        {
            new UiGroup(),
            PageGround(),
            new UiNode("Still") { new UiImage { Covers = true }.Out(out var still) }.Fill().Beyond(),
            // Where the loading picture has them.
            Waiting().Anchor(At.Bottom, 0, 159),
            Text("", Lettering.Title, Colors.Bone, At.Middle).Anchor(At.Middle, 0, 90).Out(out var title),
        }.Fill());
        return new TransitionHUD { Title = title.Get<UiText>()!, Still = still, SortOnTopDepth = true };
    }

    protected override void Preview(TransitionHUD popup) => popup.Init(0, 2, 0, 2.5f);
}
