namespace Ashmere.Content.Screens;

using Ashmere.UX.Popup.Tournament;
using Ashmere.UX.ViewModel.Tournament;
using static Ashmere.Content.Kit;

/// <summary>The first three stand on stones before the skyline, all others on a long list below.</summary>
internal static class LeaderboardPage
{
    private const float RowHeight = 124, Width = 1000, SheetTop = 836, Foot = 212, DivisionWidth = 240;

    private static readonly Color s_silver = Color.Hex("#C4CEC6"), s_bronze = Color.Hex("#E09A5F");

    public static T Fill<T>(T popup, UiNode canvas) where T : TournamentLeaderboardPopupBase
    {
        canvas.Add(new UiNode("Page")
        {
            PopupDesign.ViewModel(out TournamentLeaderboardViewModel vm).Out(out var controller),
            new FadeEntrance(),
            CupView.Create(out _, out var view),
            Shape(Colors.Ink.WithAlpha(0.62f), lower: Colors.Ink.WithAlpha(0)).Top(460).Beyond(),
            Row(16,
                Column(12,
                    Text("", Lettering.Display, Colors.Bone).BindValue(() => vm.TournamentName),
                    Row(16,
                        Text("", Lettering.Subheading, Colors.Bone).BindValue(() => vm.RoundText),
                        Icon(Icons.Timer, 38, Colors.Lantern).BindActive(() => vm.IsRoundOngoing),
                        Text("", Lettering.Subheading, Colors.Bone).BindTimer(() => vm.RoundEnd).BindActive(() => vm.IsRoundOngoing))).Grow(),
                IconButton(Icons.Stash, dark: true).Named("RewardsButton").BindClick("OnShowRewardsClick"),
                IconButton(Icons.Cup, dark: true).Named("TopButton").BindActive(() => vm.CanViewTournamentTopDivision).BindClick("OnTopClick"),
                IconButton(Icons.Close).Named("CloseButton").BindClick("OnCloseClick")).Top(160, 36, SheetMargin),
            new UiNode("Stones")
            {
                new UiNode("Second").BindList(() => vm.Second, entry => Stone(entry, 252, 172, s_silver)).Size(316, 252).Anchor(At.LowerLeft, 44, 0),
                new UiNode("First").BindList(() => vm.First, entry => Stone(entry, 318, 204, Colors.Lantern)).Size(316, 318).Anchor(At.Bottom),
                new UiNode("Third").BindList(() => vm.Third, entry => Stone(entry, 203, 172, s_bronze)).Size(316, 203).Anchor(At.LowerRight, -44, 0),
            }.Top(790),
            new UiNode("Divisions") { new UiRow { Spacing = 8, Align = At.LowerLeft } }.Top(96, SheetTop - 96, PageMargin)
                .BindList(() => vm.TournamentDivisions, division => Division(division).Grow()).BindActive(() => vm.CanScrollDivisions, negate: true),
            ManyDivisions(vm).Top(96, SheetTop - 96, PageMargin).BindActive(() => vm.CanScrollDivisions),
            new UiNode("Sheet")
            {
                new UiShape { Color = Colors.Bone, Corners = new Corners(36, 0) },
                Scroll(new UiNode("List")
                {
                    new UiColumn { Padding = new Padding(PageMargin, 26, PageMargin, Foot), Spacing = 12 },
                    Rule(vm).BindActive(() => vm.HasPromotions),
                    List().BindLongList(() => vm.ListedPromoted, Entry, Shape(Colors.White).Size(Width, RowHeight)),
                    List().BindLongList(() => vm.ListedEntries, Entry, Shape(Colors.White).Size(Width, RowHeight)),
                }).Fill(),
                Text("", Lettering.Subheading, Colors.Ash, At.Middle, wrap: true).Size(800, 200).Anchor(At.Top, 0, -300).BindActive(() => vm.HasNotice).BindValue(() => vm.Notice),
                Waiting().Anchor(At.Top, 0, -360).BindActive(() => vm.IsLoading),
            }.Fill(0, SheetTop, 0, 0),
            new UiNode("Own")
            {
                Shape(Colors.Bone.WithAlpha(0), lower: Colors.Bone).Bottom(Foot),
                new UiNode("Row").Bottom(148, 48, 24).BindList(() => vm.Own, entry => Own(entry).Fill()),
            }.Fill().BindActive(() => vm.Own.Count),
        }.Fill());
        (popup.Binding, popup.Environment) = (controller, view);
        return popup;
    }

    private static UiNode List() => new("Rows") { new UiGrid { CellSize = new(Width, RowHeight), Spacing = 0, RowSpacing = 2, Columns = 1 } };

    private static UiNode Rule(TournamentLeaderboardViewModel vm) => Text("", Lettering.Subheading with { Size = 38 }, wrap: true).Size(0, 60).BindValue(() => vm.Promotions);

    /// <summary>Opens where the player's own one is.</summary>
    private static UiNode ManyDivisions(TournamentLeaderboardViewModel vm) =>
        ScrollAcross(new UiNode("Divisions") { new UiRow { Spacing = 8, Align = At.LowerLeft } }
            .BindList(() => vm.TournamentDivisions, division => Division(division).MinSize(DivisionWidth, 0)))
            .Bind(() => vm.DefaultDivisionScroll, (ScrollView scroll, float place) =>
            {
                scroll.Content!.RebuildLayout();
                scroll.HorizontalPosition = place;
            });

    private static UiNode Division(TournamentLeaderboardDivisionViewModel division) => new UiNode("Division")
    {
        new UiShape { Corners = new Corners(26, 0) },
        new UiButton(),
        new UiRow { Align = At.Middle, Spacing = 12 },
        Icon(Icons.Lock, 34, Colors.Mist).BindActive(() => division.IsLocked),
        Icon(Icons.Check, 34, Colors.Mist).BindActive(() => division.IsCompleted),
        Text("", Lettering.Number).BindValue(() => division.Name).BindColor(() => division.IsCurrent, Colors.Ink, Colors.Mist),
    }.Size(0, 80).BindColor(() => division.IsCurrent, Colors.Bone, Colors.Slate)
        .Bind(() => division.IsCurrent, (UiShape face, bool current) => face.Rect.Height = current ? 96 : 80)
        .BindClick("OnTournamentDivisionClick");

    private static UiNode Stone(TournamentLeaderboardEntryViewModel entry, float height, float face, Color metal) => new UiNode("Stone")
    {
        new UiShape { Color = Colors.Ink.WithAlpha(0.94f), Corners = new Corners(74, 0) },
        new UiButton(),
        new UiNode("Head")
        {
            new UiShape { Color = metal, Corners = new Corners(face / 2 + 8, face * 0.2f + 8), TakesInput = false },
            Avatar(null, 1, face).Anchor(At.Middle).BindPortrait(() => entry.PlayerPortrait),
        }.Size(face + 16, face * 1.1f + 16).Anchor(At.Top, At.Bottom, 0, -24),
        new UiNode("Medal")
        {
            new UiShape { Color = metal, Corners = new Corners(32, 14), Border = 6, BorderColor = Colors.Ink, TakesInput = false },
            Text("", Lettering.Title with { Size = 46 }, Colors.Ink, At.Middle).Fill().BindValue(() => entry.PlayerRank),
        }.Size(76, 82).Anchor(At.Top, At.Top, 0, 18),
        Text("", Lettering.Subheading with { Size = 42, Font = Fonts.Title(800) }, Colors.Bone, At.Middle).Size(300, 50).Anchor(At.Top, 0, -76).BindValue(() => entry.PlayerName),
        Text("", Lettering.Number with { Size = 38 }, Colors.Lantern, At.Middle).Size(300, 44).Anchor(At.Top, 0, -128).BindValue(() => entry.ScoreText),
    }.Fill().BindClick("OnEntryClick");

    private static UiNode Entry(TournamentLeaderboardEntryViewModel entry) =>
        Line(entry, Colors.Ink, Colors.Ash).With(Shape(Colors.Sand).Bottom(2).Free()).BindColor(() => entry.IsSelf, Colors.Sand, Colors.White);

    private static UiNode Own(TournamentLeaderboardEntryViewModel entry)
    {
        var row = Line(entry, Colors.Bone, Colors.Mist);
        (row.Get<UiShape>()!.Color, row.Get<UiShape>()!.Corners, row.Get<UiShape>()!.Shadow) = (Colors.Ink, new Corners(74, 24), LargeShadow);
        row.Get<UiRow>()!.Padding = new Padding(40, 0, 44, 0);
        row.Find("Rank")!.Get<UiText>()!.Color = Colors.Lantern;
        return row;
    }

    private static UiNode Line(TournamentLeaderboardEntryViewModel entry, Color ink, Color second) => new UiNode("Entry")
    {
        new UiShape { Color = Colors.White },
        new UiButton(),
        new UiRow { Padding = new Padding(20, 0, 24, 0), Spacing = 22, Align = At.Left },
        Text("", Lettering.Title with { Size = 52 }, ink, At.Middle).Size(72, 60).BindValue(() => entry.PlayerRank).Named("Rank"),
        Avatar(null, 1, 88).BindPortrait(() => entry.PlayerPortrait).With(new UiNode("Level")
        {
            new UiShape { Color = Colors.Ink, Corners = 12, Border = 4, BorderColor = Colors.White, TakesInput = false },
            new UiRow { Padding = new Padding(10, 0, 10, 0), Align = At.Middle },
            Text("", Lettering.Number with { Size = 28, Font = Fonts.Title(800) }, Colors.Bone).BindValue(() => entry.PlayerLevel),
        }.Size(0, 44).Fit(height: false).Anchor(At.LowerRight, 14, -8).Free()),
        Column(0,
            Text("", Lettering.Subheading with { Font = Fonts.Title(800) }, ink).BindValue(() => entry.PlayerName),
            Text("", Lettering.Number with { Size = 30 }, second).BindValue(() => entry.GuildTag).BindActive(() => entry.HasGuild)).Grow(),
        Text("", Lettering.Title with { Size = 46 }, ink).BindValue(() => entry.ScoreText),
        new UiNode("Reward") { new UiHitArea(), new UiButton(), Picture(null).Size(104, 104).Anchor(At.Middle).BindImage(() => entry.RewardIcon) }.Size(96, 104)
            .BindClick("OnEntryRewardClick"),
    }.BindClick("OnEntryClick");
}
