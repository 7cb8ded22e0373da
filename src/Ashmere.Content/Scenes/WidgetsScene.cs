namespace Ashmere.Content;

using Ashmere.Content.Portraits;
using Ashmere.Content.Screens;
using Korvane.Sdk.UX.Mvi;
using static Ashmere.Content.Kit;

/// <summary>Parts of screens that move by themselves.</summary>
public sealed class WidgetsScene : DeveloperScene
{
    public override void Open(World world)
    {
        Localization.Instance = new PackagedTexts();
        Progress vm = null!;
        var feed = new UiNode("Feed").Fill();
        foreach (var hero in (string[])["Imre", "Tolvar", "Sereth", "Vossel", "Wrenna"])
            feed.Add(Avatar(CardArt.Face(hero), 1, 164).Anchor(At.Middle));
        var row = new UiNode("Row") { new UiHitArea(), new UiMask(), feed }.Size(992, 190);
        row.Add(new LoopScrollRect { Content = feed.Rect(), ElementSize = new(164, 180), Spacing = 20, Pivot = LoopScrollRectPivot.Left });

        var page = new UiNode("Page")
        {
            new UiShape { Color = Colors.Bone },
            new UiColumn { Padding = new Padding(SheetMargin, 80), Spacing = 44 },
            Text("", Lettering.Display).BindCount(() => vm.Experience),
            GainBar().BindGain(() => vm.Gain),
            Tiers().BindTiers(() => vm.Tiers),
            Text("", Lettering.Title).BindCount(() => vm.TimeLeft),
            new UiNode("ShineHolder")
            {
                new UiNode("Shine") { new CustomImage { Sprite = Icons.Safehouse, Color = Colors.Mere }.Out(out var shine), new PassingLight { Image = shine } }.Size(240, 240),
            }.Size(0, 240),
            new UiNode("RowHolder") { row }.Size(0, 190),
        }.Fill();
        world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), page });
        page.Add(new MviController()).Bind(new Progress());
    }

    private sealed class Progress : ViewModelBase
    {
        public MviValueAnimator.AnimationValues Experience { get; } = new() { StartValue = 120, EndValue = 1480 };
        public MviValueAnimator.AnimationValues TimeLeft { get; } = new() { StartValue = 90, EndValue = 90, UseTimeFormat = true, Countdown = true };
        public MviAnimatedProgressBarWithDelta.AnimationValues Gain { get; } = new() { StartValue = 0.3f, EndValue = 0.8f, MaxValue = 1 };
        public Ashmere.UX.Popup.PopupTierData Tiers { get; } = new(4, 6, FillCurrentPoint: false);
    }

    private sealed class PassingLight : SceneComponent
    {
        public CustomImage Image { get; set; } = null!;

        protected override void OnStart() => Image.Init(-1, 1, Colors.White, 0.8f, 4, 20, vertical: false);

        protected override void OnFrame() => Image.UpdateMaterialValues((float)(World.Clock.Time % 2) - 0.5f);
    }
}
