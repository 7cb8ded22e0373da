namespace Ashmere.Content;

using Ashmere.Content.Portraits;
using Ashmere.Content.Screens;
using Ashmere.UX.UserInput;
using Korvane.Sdk.UX.Mvi;
using static Ashmere.Content.Kit;

/// <summary>Parts of screens that move by themselves.</summary>
public sealed class WidgetsScene : DeveloperScene
{
    private const float PageWidth = 992;

    private static readonly VectorIcon[] s_pages = [Icons.Safehouse, Icons.Bait, Icons.Rally, Icons.Stash];

    public override void Open(World world)
    {
        Localization.Instance = new PackagedTexts();
        Progress vm = null!;
        var feed = new UiNode("Feed").Fill();
        foreach (var hero in (string[])["Imre", "Tolvar", "Sereth", "Vossel", "Wrenna"])
            feed.Add(Avatar(CardArt.Face(hero), 1, 164).Anchor(At.Middle));
        var row = new UiNode("Row") { new UiHitArea(), new UiMask(), feed }.Size(992, 190);
        row.Add(new LoopScrollRect { Content = feed.Rect(), ElementSize = new(164, 180), Spacing = 20, Pivot = LoopScrollRectPivot.Left });

        var moving = new UiNode("Moving")
        {
            new UiColumn { Padding = new Padding(SheetMargin, 180, SheetMargin, 80), Spacing = 44 },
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
        UiNode touched = Touched(), pages = Pages(out var dots), tabs = TabButtons(out var group, moving.Name, touched.Name, pages.Name);
        foreach (var part in (UiNode[])[moving, touched, pages])
        {
            part.Add(new FadeInOnShow());
            var tab = tabs.Find(part.Name)!;
            tab.Find("Label")!.Get<UiText>()!.Text = part.Name;
            tab.Add(new TabButton { StartActive = part == moving, ActiveObjects = [part] });
        }

        group.ToggleButton(group.Buttons[0]);
        world.ActiveScene.Add(new UiNode("Canvas")
        {
            new Canvas(),
            new UiNode("Page")
            {
                new UiShape { Color = Colors.Bone }, new UiNode("Head") { Shape(Colors.Ink).Fill(), tabs.Fill(SheetMargin, 44, SheetMargin, 0) }.Top(140),
                moving, touched, pages
            }.Fill(),
        });
        foreach (var _ in s_pages)
            dots.Add();
        moving.Add(new MviController()).Bind(new Progress());
    }

    /// <summary>What answers to fingers: to look for one that gets lost.</summary>
    private static UiNode Touched()
    {
        var said = Text("Drag here", Lettering.Number with { Size = 30 }, wrap: true);
        return new UiNode("Touched")
        {
            new UiColumn { Padding = new Padding(SheetMargin, 180, SheetMargin, 80), Spacing = 44 },
            new UiNode("Plate")
            {
                new UiShape { Color = Colors.White, Corners = 36 },
                new UiButton(),
                Text("Hold me", Lettering.Heading, align: At.Middle).Fill()
            }.Size(0, 200).Tinted(),
            new UiNode("Drags") { new UiShape { Color = Colors.Sand, Corners = 36 }, new DragPanel { DebugText = said.Get<UiText>()! }, said.Fill(40) }.Grow(),
        }.Fill();
    }

    /// <summary>A drag settles on a page, a dot leads to it, and an arrow follows.</summary>
    private static UiNode Pages(out TogglePicker dots)
    {
        var row = new UiNode("Row") { new UiRow() };
        foreach (var icon in s_pages)
            row.Add(new UiNode("Page") { Icon(icon, 300).Anchor(At.Middle) }.Size(PageWidth, 0));
        var view = ScrollAcross(row).Size(PageWidth, 600);
        var snap = view.Add(new ScrollRectSnap { Screens = s_pages.Length });
        var arrow = Icon(Icons.Up, 160).Size(160, 160);
        var turn = arrow.Add(new TargetedRotationAnimation { Delay = 0.3f });
        var picker = new TogglePicker();
        picker.OnTogglePicked += page =>
        {
            snap.SnapHorizontal(page);
            turn.Target = Angles.ToRotation(0, 0, -90 * page);
            turn.Animate();
        };
        snap.OnSnapEvent.Listen(page => picker.Select(page));
        dots = picker;
        return new UiNode("Pages")
        {
            new UiColumn { Padding = new Padding(SheetMargin, 180, SheetMargin, 80), Spacing = 44 },
            view,
            new UiNode("Dots") { new UiRow { Spacing = 24, Align = At.Middle }, Toggle(false), picker }.Size(0, 60),
            new UiNode("Follower") { new UiRow { Align = At.Middle }, arrow }.Size(0, 160),
        }.Fill();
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
