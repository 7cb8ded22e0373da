namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class InfestedSiteCompletePopupDesign : PopupDesign<InfestedSiteCompletePopup>
{
    protected override InfestedSiteCompletePopup Design(UiNode canvas)
    {
        canvas.Add(new UiNode("Scene")
        {
            new FadeEntrance(),
            new UiHitArea(),
            Shape(Daylight.Day.Light.SkyTop).Fill(),
            new UiNode("Sky") { new LakeSky { Light = Daylight.Day.Light, Horizon = 0.55f, Width = 4, Sun = new(0.274f, 0.815f), SunRadius = 0.145f } }
                .Size(1080, 1920).Anchor(At.Top),
            Shape(Color.Hex("#A2BB75")).Fill(0, 866, 0, 0),
            ClearedStage.Create(out var site, out var camp).Top(ClearedStage.Height, 1920 - ClearedStage.Height),
        }.Fill().Beyond());
        var sheet = Sheet(30,
            new UiNode("Title")
            {
                ViewModel(out InfestedSiteCompletePopup.InfestedSiteCompleteViewModel vm).Out(out var controller),
                new UiColumn(),
                Text("", Lettering.Display with { Size = 108 }).BindValue(() => vm.LocalizedTitle),
                new UiNode("Second")
                {
                    Localized(Text("", Lettering.Display with { Size = 108 }, Colors.Mere), "MissionEnd.Title2.Victory").Fill().Out(out var cleared)
                }.Size(0, 100),
            },
            Tiers(out var tiers),
            Localized(Button("", large: true), "MissionEnd.Accept").Out(out UiButton close));
        cleared.Add(new PopIn());
        cleared.Rect().Pivot = At.Left;
        canvas.Add(sheet);
        var popup = new InfestedSiteCompletePopup { SortOnTopDepth = true, Controller = controller, TierRoot = tiers, Cleared = cleared, InfestedSite = site, RaiderBase = camp };
        close.Clicked.Add(popup.OnClickClose);
        return popup;
    }

    protected override void Preview(InfestedSiteCompletePopup popup) => popup.Initialize(5, null, PreviewGame.Current.Pipeline, MissionType.InfestedSite);

    /// <summary>Stones side by side, as wide as there is room.</summary>
    private static UiNode Tiers(out PopupTierRoot tiers)
    {
        var stone = new UiNode("Tier")
        {
            Stone(Colors.Mere).Out(out var done),
            Stone(Colors.Lantern).Out(out var current),
            Stone(Colors.Line).Out(out var open),
        }.Size(0, 80).Grow();
        done.Add(Icon(Icons.Check, 54, Colors.Bone).Anchor(At.Middle));
        var node = new UiNode("Tiers")
        {
            new UiSlider { Interactable = false }.Out(out var progress),
            new UiNode("Stones") { new UiRow { Spacing = 14 } }.Fill().Out(out var stones),
            new UiNode("Template") { stone }.Hidden(),
        }.Size(0, 80);
        tiers = node.Add(new PopupTierRoot
        {
            Progress = progress,
            PointContainer = stones.Transform, SecondsPerTier = 0.25f,
            PointTemplate = stone.Add(new PopupTierPoint { Done = done, Current = current, NotDone = open }),
        });
        return node;

        static UiNode Stone(Color color) => Shape(color, new Corners(36, 12)).Fill();
    }
}
