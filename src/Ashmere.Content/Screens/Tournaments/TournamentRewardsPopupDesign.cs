/*
 * Builds the rewards screen: a division header, tabs for this round and the last, and a scrolling
 * list of rewards. Design makes the tabs first, places them between header and sheet, and binds
 * them once the view model exists. Reward turns each list entry into a node that shows either the
 * tall Best card or the lower Other card, and both draw their contents with Item. The controller
 * and the cup scene's view go to the popup at the end.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Model;
using Ashmere.UX.Popup.Tournament;
using Ashmere.UX.ViewModel.Tournament;
using static Ashmere.Content.Kit;

public sealed class TournamentRewardsPopupDesign : PopupDesign<TournamentRewardsPopup>
{
    private static readonly Color s_sun = Color.Hex("#FFE7A8");

    protected override TournamentRewardsPopup Design(UiNode canvas)
    {
        var popup = new TournamentRewardsPopup();
        // The toggle group has to exist before the tabs, as both toggles join it to exclude each
        // other. The row is 96 high and starts at 330, so it ends at 426, exactly where the sheet
        // begins; moving one means moving the other.
        var tabs = new UiNode("Tabs") { new UiRow { Spacing = 8, Align = At.LowerLeft }, new UiToggleGroup().Out(out var group) }.Top(96, 330, PageMargin);
        tabs.Add(Localized(Tab("ThisRound", "", new UiToggle { Group = group }), "TournamentRewardsPopup.ThisRound").Out(out var thisRound));
        tabs.Add(Localized(Tab("LastRound", "", new UiToggle { Group = group }), "TournamentRewardsPopup.LastRound").Out(out var lastRound));
        canvas.Add(new UiNode("Content")
        {
            ViewModel(out TournamentRewardsViewModel vm).Out(out var controller),
            new FadeEntrance(),
            CupView.Create(out _, out var view),
            Shape(Colors.Ink.WithAlpha(0.72f), lower: Colors.Ink.WithAlpha(0)).Top(560).Beyond(),
            Row(20,
                DivisionSign.Create(108).Bind(() => vm.VisibleDivisionIndex, (DivisionSign sign, int division) => sign.Division = division),
                Text("", Lettering.Display with { Size = 88 }, Colors.Bone).Grow().BindValue(() => vm.DivisionName),
                IconButton(Icons.Cup, dark: true).Named("ChampionshipButton").BindActive(() => vm.IsTopDivision, negate: true).BindClick("ShowChampionshipDivision"),
                IconButton(Icons.Close).Named("CloseButton").BindClick("OnCloseClick")).Top(120, 44, SheetMargin),
            tabs,
            new UiNode("Sheet")
            {
                new UiShape { Color = Colors.Bone, Corners = new Corners(36, 0) },
                Scroll(new UiNode("Rewards") { new UiColumn { Padding = new Padding(PageMargin, 44, PageMargin, 60), Spacing = 32 } }.BindList(() => vm.Rewards, Reward)).Fill(),
            }.Fill(0, 426, 0, 0),
        }.Fill());
        (popup.Controller, popup.Environment) = (controller, view);
        // This waits until here because vm is assigned while the content is built, after the tabs.
        // Each tab reads its state from a flag and sends a command, which for the last round is
        // named OnSeasonRewards. ShowRoundRewardsTab can hide the first tab, while the second has
        // no such flag.
        thisRound.BindToggle(() => vm.IsOnRoundRewards, "OnRoundRewards").BindActive(() => vm.ShowRoundRewardsTab);
        lastRound.BindToggle(() => vm.IsOnLastRoundRewards, "OnSeasonRewards");
        return popup;
    }

    protected override void Preview(TournamentRewardsPopup popup) => popup.Initialize(PreviewCup.Controller, new TournamentLeaderboardPath(0, 0, 0, -1));

    /// <summary>
    /// Both cards are built for each reward and IsPromotion shows one of them, so a change of the
    /// flag swaps them without a rebuild.
    /// </summary>
    private static UiNode Reward(TournamentRewardViewModel reward) => new UiNode("Reward")
    {
        new UiColumn(),
        Best(reward).BindActive(() => reward.IsPromotion),
        Other(reward).BindActive(() => reward.IsPromotion, negate: true),
    };

    /// <summary>
    /// The scene is stacked in bands measured from the top of a card 900 high. The glow ends at 158
    /// + 260 = 418, and so does the halo's mask: its circles are centred on that line, so only
    /// their upper halves show. The ground runs on to 718, but the text panel, 256 high, starts at
    /// 644 and covers its end. The reward picture spans 76 to 636 and stops 8 above the panel.
    /// </summary>
    private static UiNode Best(TournamentRewardViewModel reward) => new UiNode("Best")
    {
        new UiShape { Color = Color.Hex("#27485A"), LowerColor = Color.Hex("#A6606A"), Corners = new Corners(96, 28), TakesInput = false },
        Shape(Color.Hex("#A6606A").WithAlpha(0), lower: Color.Hex("#F08A55")).Top(260, 158),
        new UiNode("Halo")
        {
            new UiMask(),
            Shape(s_sun.WithAlpha(0.1f), 400).Size(800, 800).Anchor(At.Bottom, At.Middle),
            Shape(s_sun.WithAlpha(0.16f), 310).Size(620, 620).Anchor(At.Bottom, At.Middle)
        }.Top(418),
        Shape(Color.Hex("#1D5F6C")).Top(300, 418),
        Shape(s_sun.WithAlpha(0.4f), 3).Size(740, 8).Anchor(At.Top, 0, -510),
        Picture(null).Size(560, 560).Anchor(At.Top, 0, -76).BindImage(() => reward.GachaIcon),
        DivisionSign.Create(108).Anchor(At.UpperRight, -36, -36).Bind(() => reward.UpperDivisionIndex, (DivisionSign sign, int division) => sign.Division = division),
        new UiNode("What")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(0, 28), TakesInput = false },
            new UiColumn { Padding = new Padding(44, 30, 44, 20), Spacing = 10 },
            Text("", Lettering.Heading, Colors.Bone, wrap: true).BindValue(() => reward.RewardDescription),
            Row(20).BindList(() => reward.Items, item => Item(item, Colors.Bone)),
        }.Bottom(256),
    }.Size(0, 900);

    /// <summary>
    /// The words start at 430, clear of the picture that spans 30 to 390. The background image
    /// shows only while HasCustomBackground is true.
    /// </summary>
    private static UiNode Other(TournamentRewardViewModel reward) => new UiNode("Other")
    {
        new UiShape { Corners = new Corners(96, 28), TakesInput = false },
        // Faint, as dark words stand on it.
        new UiNode("Ground") { new UiImage { Color = Colors.White.WithAlpha(0.4f), Covers = true, Corners = new Corners(96, 28), TakesInput = false } }.Fill()
            .BindImage(() => reward.CustomBackgroundSprite).BindActive(() => reward.HasCustomBackground),
        Picture(null).Size(360, 360).Anchor(At.Left, 30).BindImage(() => reward.GachaIcon),
        Text("", Lettering.Display, Colors.Line, At.Right).Size(160, 100).Anchor(At.UpperRight, -48, -24).BindValue(() => reward.IndexRoman),
        new UiNode("What")
        {
            new UiColumn { Padding = new Padding(0, 0, 40, 0), Spacing = 22, Align = At.Left },
            Text("", Lettering.Heading, wrap: true).BindValue(() => reward.RewardDescription),
            new UiNode("Items") { new UiGrid { CellSize = new(250, 72), Spacing = 10, RowSpacing = 10 } }.BindList(() => reward.Items, item => Item(item, Colors.Ink)),
        }.Fill(430, 0, 0, 0),
    }.Size(0, 400);

    /// <summary>
    /// The ink is a parameter because the amount stands on a dark panel in Best and on a light card
    /// in Other. Within the face the order counts: Front lies over Middle, and the class sign over
    /// both. The pistol is just the initial image, which the ClassIcon binding replaces.
    /// </summary>
    private static UiNode Item(TournamentRewardItemViewModel item, Color ink) => new UiNode("Item")
    {
        new UiHitArea(),
        new UiButton(),
        new UiRow { Spacing = 8, Align = At.Left },
        new UiNode("Face")
        {
            new UiNode("Middle") { new UiImage { KeepProportions = true, TakesInput = false } }.Fill().BindImage(() => item.Middle),
            Picture(null).Fill().BindImage(() => item.Front),
            new UiNode("Class")
            {
                new UiShape { Color = Colors.Ink, Corners = 10, TakesInput = false },
                Icon(Icons.Pistol, 24, Colors.Bone).Anchor(At.Middle).BindImage(() => item.ClassIcon),
            }.Size(30, 30).Anchor(At.LowerRight, 4, -4).BindActive(() => item.ShowClassIcon),
        }.Size(60, 84),
        Column(2,
            Text("", Lettering.Heading with { Size = 48 }, ink).BindAmount(() => item.Amount),
            Bar(0).Size(70, 10).Bind(() => item.UpgradeProgress, (Bar bar, float share) => bar.Share = share).BindActive(() => item.ShowUpgradeProgress)),
    }.Size(0, 72).BindClick("OnRewardItemClick");
}
