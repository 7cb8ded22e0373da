/*
 * Lays out the leaderboard of the guilds: the first three on stones before a landscape at dusk,
 * the others in a scrolling sheet, and the player's own guild in a row over its foot. Design binds
 * each of these to a list of its own in the view model, and two tabs choose the season. Stone and
 * Entry are the templates for a guild, and the own row is an Entry that is restyled after it is
 * built. Preview starts the popup with the quest from BoardPreview.
 */
namespace Ashmere.Content.Screens;

using Ashmere.StoryEngine;
using static Ashmere.Content.Kit;

public sealed class QuestBoardLeaderboardPopupDesign : PopupDesign<QuestBoardLeaderboardPopup>
{
    /// <summary>
    /// The tabs are 84 high and start at 836 - 84 = 752, so they end exactly on the edge of the
    /// sheet. Foot is the space below the last guild of the list: the own row reaches 48 + 148 =
    /// 196 up from the bottom, so 212 lets the last entry scroll clear of it.
    /// </summary>
    private const float SheetTop = 836, RowHeight = 124, Foot = 212;

    /// <summary>
    /// The stones stand on one lower edge, and their heights of 320, 252 and 206 make the steps,
    /// with the first in the middle. Each place is bound as a list, so one without a guild simply
    /// stays bare.
    /// </summary>
    protected override QuestBoardLeaderboardPopup Design(UiNode canvas)
    {
        var popup = new QuestBoardLeaderboardPopup();
        // Both tabs follow ShowPreviousSeasonState with their two colours swapped, so they never
        // look alike. Clicks name their action as text, which the compiler doesn't check against
        // the view model, so a renamed action has to be changed here too.
        canvas.Add(new UiNode("Page")
        {
            ViewModel(out QuestLeaderboardViewModel vm).Out(out var controller),
            new FadeEntrance(),
            Shape(Color.Hex("#27485A"), lower: Color.Hex("#E98552")).Fill().Beyond(),
            Shape(Color.Hex("#FFE7A8"), 260).Size(520, 520).Anchor(At.Top, 0, -250),
            new UiNode("Hills")
            {
                Hills.Mirrored(() => DuskHills.Range(
                    ("#8E5260", 160, 760, 150), ("#8E5260", 620, 700, 118), ("#8E5260", 1000, 640, 160), ("#5F4756", 340, 1100, 92),
                    ("#5F4756", 860, 1200, 78)))
            }.Top(170, 490).Beyond(),
            Shape(Color.Hex("#5F4756"), lower: Colors.Ink).Fill(0, 659, 0, 0).Beyond(),
            Row(16,
                Column(12,
                    Text("", Lettering.Display, Colors.Bone).BindValue(() => vm.SeasonTitle),
                    Row(16, Icon(Icons.Timer, 38, Colors.Lantern), Text("", Lettering.Subheading, Colors.Bone).BindValue(() => vm.Timer))).Grow(),
                IconButton(Icons.Close).BindClick("Close").Named("Close")).Top(150, 36, SheetMargin),
            new UiNode("Stones")
            {
                new UiNode("Second").Size(316, 252).Anchor(At.LowerLeft, 44, 0).BindList(() => vm.Second, guild => Stone(guild, 172)),
                new UiNode("First").Size(316, 320).Anchor(At.Bottom).BindList(() => vm.First, guild => Stone(guild, 204)),
                new UiNode("Third").Size(316, 206).Anchor(At.LowerRight, -44, 0).BindList(() => vm.Third, guild => Stone(guild, 172)),
            }.Top(760),
            Row(8,
                Season(Localized(Text("", Lettering.Number, align: At.Middle), "QuestBoardLeaderboardPopup.Now"), "ShowCurrentSeason")
                    .BindColor(() => vm.ShowPreviousSeasonState, Colors.Sand, Colors.Bone),
                Season(Text("", Lettering.Number, align: At.Middle).BindValue(() => vm.PreviousSeasonTitle), "ShowPreviousSeason")
                    .BindColor(() => vm.ShowPreviousSeasonState, Colors.Bone, Colors.Sand)
                    .BindActive(() => vm.IsPreviousSeasonAccessible)).Top(84, SheetTop - 84, PageMargin),
            new UiNode("Sheet")
            {
                new UiShape { Color = Colors.Bone, Corners = new Corners(36, 0) },
                Scroll(new UiNode("List")
                {
                    new UiColumn { Padding = new Padding(PageMargin, 26, PageMargin, Foot), Spacing = 2 },
                    Column(2).BindList(() => vm.Others, guild => Entry(guild, Colors.Ink, Colors.Ash)),
                }).Fill(),
                Localized(Text("", Lettering.Subheading, Colors.Ash, At.Middle, wrap: true), "QuestBoardLeaderboardPopup.Nobody").Size(800, 200)
                    .Anchor(At.Top, 0, -240).BindActive(() => vm.HasNobody),
                Localized(Text("", Lettering.Subheading, Colors.Ash, At.Middle, wrap: true), "Leaderboard.NobodyBelow").Size(800, 200).Anchor(At.Top, 0, -240)
                    .BindActive(() => vm.HasNobodyBelow),
                Waiting().Anchor(At.Top, 0, -300).BindActive(() => vm.IsLoading),
            }.Fill(0, SheetTop, 0, 0),
            new UiNode("Own").Bottom(148, 48, 24).BindList(() => vm.Own, guild =>
            {
                // Fill takes the place of the entry's fixed height, so the row is as tall as the
                // 148 of its frame and has room for a bar. The lighter inks suit the dark ground
                // that is set next.
                var row = Entry(guild, Colors.Bone, Colors.Mist).Fill();
                // Relies on Entry keeping its shape on the outermost node, as it does its UiRow,
                // which is changed below.
                var face = row.Get<UiShape>()!;
                (face.Color, face.Corners, face.Shadow) = (Colors.Ink, new Corners(74, 24), LargeShadow);
                row.Get<UiRow>()!.Padding = new Padding(40, 0, 44, 0);
                // Found by the name that Entry gives its column. If that is renamed, Find has
                // nothing to return and building the row fails.
                var words = row.Find("Words")!;
                words.Get<UiColumn>()!.Spacing = 8;
                // Jump sets the bar to its share directly. The bar is there only while
                // ShowScoreToNextRankLabel holds.
                words.AddChild(BarOnDark(0, height: 12).Bind(() => guild.TierProgress, (Bar bar, float share) => bar.Jump(share)).BindActive(() => guild.ShowScoreToNextRankLabel));
                return row;
            }),
        }.Fill());
        popup.Controller = controller;
        return popup;
    }

    protected override void Preview(QuestBoardLeaderboardPopup popup)
    {
        // The popup gets the quest of the session if there is one, or else the made-up board.
        // Without a session nothing is started.
        if (StoryManager.Instance.GlobalState is { } session)
            popup.Init(BoardPreview.GetController(session), session.GuildController, session.PlayerInfoController!);
    }

    /// <summary>
    /// The shape has no colour here because each caller binds one. Width 0 with Grow lets the tabs
    /// divide the row between them.
    /// </summary>
    private static UiNode Season(UiNode text, string action) =>
        new UiNode("Season") { new UiShape { Corners = new Corners(26, 0) }, text.Fill() }.Size(0, 84).Grow().BindClick(action);

    /// <summary>
    /// The emblem stands on the upper edge and sinks 20 into the stone, with the medal over its
    /// foot; the caller picks the emblem's size, 204 for the first and 172 for the other two. The
    /// parameter must have the same name as that of the lambda which calls this, since MemberPath
    /// compares the text of each binding with the name of the row.
    /// </summary>
    private static UiNode Stone(QuestLeaderboardEntryViewModel guild, float size) => new UiNode("Stone")
    {
        new UiShape { Color = Colors.Ink.WithAlpha(0.94f), Corners = new Corners(74, 0) },
        GuildEmblems.Emblem(size, tagged: false).Anchor(At.Top, At.Bottom, 0, -20).BindGuild(() => guild.Info),
        new UiNode("Medal")
        {
            new UiShape { Corners = new Corners(32, 14), Border = 6, BorderColor = Colors.Ink, TakesInput = false },
            Text("", Lettering.Title with { Size = 46 }, align: At.Middle).Fill().BindValue(() => guild.SortOrder),
        }.Size(76, 82).Anchor(At.Top, 0, 18).BindColor(() => guild.RankColor),
        Text("", Lettering.Subheading with { Size = 42 }, Colors.Bone, At.Middle).Size(300, 50).Anchor(At.Top, 0, -76).BindValue(() => guild.Name),
        Text("", Lettering.Number with { Size = 38 }, Colors.Lantern, At.Middle).Size(300, 44).Anchor(At.Top, 0, -128).BindValue(() => guild.ScoreText),
    }.Fill().BindClick("ShowActionMenu");

    /// <summary>
    /// Serves the light list and the dark own row, so the caller gives both inks. The place is a
    /// number or a cup, switched by the same ShowRankIcon; both are 90 wide, so the emblems and
    /// names stay in line whichever is shown. As with Stone, the parameter has to be called what
    /// the calling lambda calls it.
    /// </summary>
    private static UiNode Entry(QuestLeaderboardEntryViewModel guild, Color ink, Color second) => new UiNode("Guild")
    {
        new UiShape { Color = Colors.White, Corners = 12 },
        new UiRow { Padding = new Padding(20, 0, 24, 0), Spacing = 22 },
        Text("", Lettering.Title with { Size = 52 }, ink, At.Middle).Size(90, 0).BindValue(() => guild.SortOrderLabel).BindActive(() => guild.ShowRankIcon, negate: true),
        new UiNode("Rank") { Icon(Icons.Cup, 62).Anchor(At.Middle).BindImage(() => guild.RankIcon).BindColor(() => guild.RankColor) }.Size(90, 62)
            .BindActive(() => guild.ShowRankIcon),
        GuildEmblems.Emblem(88, tagged: false).BindGuild(() => guild.Info),
        Column(2,
            Text("", Lettering.Subheading, ink).BindValue(() => guild.Name),
            Text("", Lettering.Number with { Size = 30 }, second).BindValue(() => guild.Detail)).Named("Words").Grow(),
        Text("", Lettering.Title with { Size = 38 }, ink).BindValue(() => guild.ScoreText),
    }.Size(0, RowHeight).BindClick("ShowActionMenu");
}
