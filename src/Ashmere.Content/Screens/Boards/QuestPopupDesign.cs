namespace Ashmere.Content.Screens;

using Ashmere.GuildQuest;
using Ashmere.StoryEngine;
using Ashmere.Test;
using static Ashmere.Content.Kit;

public sealed class QuestPopupDesign : PopupDesign<QuestPopup>
{
    private static readonly Lettering Small = Lettering.Number with { Size = 30 };

    private const float GridTop = 384, Gap = BoardStone.Gap, Margin = 31, FootTop = 1436, FootHeight = 246, Step = BoardStone.StepY, Dimmed = 0.3f;

    private static readonly Color s_quiet = Color.Hex("#6E8A80"), s_point = Color.Hex("#49635B");

    protected override QuestPopup Design(UiNode canvas)
    {
        var popup = new QuestPopup();
        canvas.Add(new UiNode("Content")
        {
            ViewModel(out QuestBoardViewModel vm).Out(out var controller),
            Page(
                Shape(Colors.Ink).Fill().Beyond().BindVisible(() => vm.Background),
                new UiNode("Season")
                {
                    new SeasonLand(),
                    new UiNode("Land") { new UiImage { Covers = true, TakesInput = false } }.Fill().BindImage(() => vm.Background),
                    // The squares lie on quiet ground, whatever a season brings.
                    Shape(Colors.Ink.WithAlpha(0), lower: Colors.Ink).Span(Vector2.Zero, new(1, 0.5f), bottom: -2).BindVisible(() => vm.Background),
                }.Beyond(),
                // Nobody's board has neither name nor prize.
                Head(vm).Top(150, 190, Margin).BindActive(() => vm.ShowJoinAGuildOverlay, negate: true)
                    .With(new UiGroup()).BindAlpha(() => vm.IsUpperTutorialDimmerActive, yes: Dimmed, no: 1),
                Beams(vm).Top(5 * Step - Gap, GridTop, Margin),
                new UiNode("Chosen")
                {
                    new UiShape
                    {
                        Color = Color.Clear, Corners = new Corners(80, 24), Border = 6, BorderColor = Colors.Lantern,
                        Shadow = new Shadow(0, 44, Colors.Lantern.WithAlpha(0.3f)), TakesInput = false
                    }
                }
                    .Size(BoardStone.Width + 12, BoardStone.Height + 12).Anchor(At.UpperLeft).Hidden().Out(out var chosen),
                new UiNode("Squares") { new UiGroup(), new UiGrid { CellSize = new(BoardStone.Width, BoardStone.Height), Spacing = Gap, RowSpacing = Gap } }
                    .Top(5 * Step - Gap, GridTop, Margin).Out(out var squares).BindAlpha(() => vm.AreSquaresDimmed, yes: Dimmed, no: 1)
                    .BindList(() => vm.Tasks, task => BoardStone.Create()
                        .Bind(() => task.Look, (BoardStone stone, QuestTaskLook look) => stone.Show(look))
                        .With(new TutorialHighlightUIElement())
                        .Bind(() => task.TutorialHighlightTarget, (TutorialHighlightUIElement lesson, HighlightTarget target) => lesson.HighlightTarget = target)
                        .With(new UiNode("NeededByLesson")
                        {
                            new UiShape { Color = Color.Clear, Corners = new Corners(74, 18), Ring = 5, RingColor = Colors.Lantern, TakesInput = false }
                        }.Fill().BindActive(() => task.IsNeededByLesson))
                        .Bind(() => task.QuestTaskDimmed, (BoardStone stone, bool dimmed) => stone.Dim(dimmed))
                        .BindClick("SelectTask")),
                Contributors(vm),
                Foot(vm).Top(FootHeight, FootTop, Margin).BindActive(() => vm.HasFoot).With(new UiGroup()).BindAlpha(() => vm.IsFootDimmed, yes: Dimmed, no: 1),
                Guard().Top(GridTop - Gap).BindActive(() => vm.IsUpperTutorialDimmerActive),
                Guard().Top(FootTop - GridTop, GridTop - Gap).BindActive(() => vm.AreSquaresDimmed),
                Guard().Top(FootHeight + 2 * Gap, FootTop - Gap).BindActive(() => vm.IsFootDimmed),
                new UiNode("Words") { new TutorialMessageAnchor { AnchorId = TutorialMessageAnchorTarget.QuestBoardMiddleAnchor } }.Size(10, 10).Anchor(At.Top, 0, -GridTop),
                Overlays(vm)),
        }.Fill());
        canvas.Find("Page")!.Add(new ChosenSquare { Ring = chosen.Rect() });
        canvas.Find("Page")!.Bind(() => vm.SelectedPlace, (ChosenSquare place, int index) => place.Index = index);
        (popup.Controller, popup.TaskContainer) = (controller, squares);
        return popup;
    }

    protected override void Preview(QuestPopup popup) => BoardPreview.Open(popup);

    /// <summary>The season, its week, and how far the guild has come in it.</summary>
    private static UiNode Head(QuestBoardViewModel vm) => Row(24,
        new UiNode("Tier")
        {
            new UiShape { Color = Colors.Slate, Corners = new Corners(58, 18), Footing = 8, FootingColor = Colors.Ink, Shadow = SmallShadow },
            Picture(null).Size(102, 126).Anchor(At.Middle, 0, 4).BindImage(() => vm.CurrentTierView.Emblem),
        }.Size(116, 132).BindClick("OpenTiers"),
        Column(10,
            Text("", Lettering.Title with { Size = 62 }, Colors.Bone).BindValue(() => vm.SeasonName),
            Row(16,
                Quiet(Colors.Bone).LessonWords(HighlightTarget.GuildQuestWeekCounter).BindValue(() => vm.SeasonBoardProgress),
                Spring(),
                Icon(Icons.Timer, 36, Colors.Lantern).BindActive(() => vm.HasTimer),
                Quiet(Colors.Bone).LessonWords(HighlightTarget.GuildQuestTimer).BindValue(() => vm.BoardTimer).BindActive(() => vm.HasTimer)),
            Row(16,
                Quiet(Colors.Bone).BindValue(() => vm.BoardTitle),
                BoardPoints.Create(30, Colors.Shallows, s_point).LessonTarget(HighlightTarget.GuildQuestBoardCounter).BindPoints(() => vm.CurrentTierView.TierData),
                Quiet(Colors.Lantern).BindValue(() => vm.NextTier)).BindActive(() => vm.HasTimer)).Grow().With(new UiHitArea()).BindClick("OpenTiers"),
        IconButton(Icons.Cup).Named("Leaderboard").BindClick("OpenLeaderboard").BindActive(() => vm.AreLeaderboardsEnabled));

    /// <summary>Keeps fingers off what is dimmed. A dark area would end in the middle of the land behind it.</summary>
    private static UiNode Guard() => new("Guard") { new UiHitArea() };

    private static UiNode Quiet(Color color) => Text("", Lettering.Number, color);

    /// <summary>What a chosen chest waits for lies in its light.</summary>
    private static UiNode Beams(QuestBoardViewModel vm)
    {
        var node = new UiNode("Beams") { Beam().Named("Column").Out(out var column), Beam().Named("Row").Out(out var row) };
        node.Add(new ChestBeams { Column = column.Rect(), Row = row.Rect() });
        return node.Bind(() => vm.SelectedChest, (ChestBeams beams, int index) => beams.Index = index);
    }

    private static UiNode Beam() => new UiNode { new UiShape { Color = Colors.Lantern.WithAlpha(0.13f), Corners = new Corners(80, 24), TakesInput = false } };

    private static UiNode Contributors(QuestBoardViewModel vm)
    {
        var node = new UiNode("Contributors")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(36, 24), Border = 4, BorderColor = s_point, Shadow = LargeShadow },
            Scroll(Column(0).BindList(() => vm.TaskLeaderboardEntries, Member)).Fill(36, 16, 36, 16).Out(out ScrollView scroll),
            Pointer(32).Free().Out(out var pointer),
        }.Size(888, 0).Anchor(At.Top);
        node.Add(new ContributorList { Pointer = pointer.Rect(), Scroll = scroll });
        return node.BindActive(() => vm.HasContributors)
            .Bind(() => vm.SelectedPlace, (ContributorList list, int place) => list.Place = place)
            .Bind(() => vm.ContributorScroll, (ContributorList list, QuestBoardAssetHolder.LeaderboardScrollConfiguration? scroll) => list.Configuration = scroll);
    }

    private static UiNode Member(QuestTaskLeaderboardEntryViewModel member) => new UiNode("Member")
    {
        new UiRow { Spacing = 20 },
        new UiHitArea(),
        Text("", Lettering.Number with { Size = 38 }, align: At.Middle).Size(50, 0).BindValue(() => member.RankNumber).BindColor(() => member.RankColor)
            .BindActive(() => member.ShowRankIcon, negate: true),
        Icon(Icons.Cup, 50).BindImage(() => member.RankIcon).BindColor(() => member.RankColor).BindActive(() => member.ShowRankIcon),
        Avatar(null, 0, 68).BindPortrait(() => member.Portrait),
        Text("", Lettering.Number with { Size = 38 }, Colors.Bone).Grow().BindValue(() => member.PlayerName).BindColor(() => member.IsCurrentPlayer, Colors.Lantern, Colors.Bone),
        BarOnDark(0, height: 20).Size(250, 20).Bind(() => member.CompletedAmountSolo, (Bar bar, float share) => bar.Jump(share)),
        Text("", Lettering.Number with { Size = 38 }, align: At.Right).Size(80, 0).BindValue(() => member.Score).BindColor(() => member.ScoreColor),
    }.Size(0, 92).BindClick("ContributorClick");

    private static UiNode Foot(QuestBoardViewModel vm) => new UiNode("Foot")
    {
        new UiShape { Color = Colors.Bone, Corners = new Corners(74, 24), Footing = 8, FootingColor = Colors.Line, Shadow = LargeShadow },
        Panel("Board", Picture(null).Size(228, 228).BindImage(() => vm.BoardRewardItemsImage),
            Text("", Lettering.Heading with { Size = 46 }).BindValue(() => vm.BoardDescription),
            Bar(0, height: 28).Bind(() => vm.TotalProgressSlider, (Bar bar, float share) => bar.Share = share),
            Row(
                8,
                Text("", Lettering.Number, Colors.Ash).BindValue(() => vm.TotalProgress),
                Shrinking(Text("", Small, Colors.Ash, At.Right)).Grow().BindValue(() => vm.BoardRewardItemsDescription),
                Row(8, Icon(Icons.Cards, 40), Text("", Lettering.Number).BindValue(() => vm.BoardRewardItemsCardAmount))
                    .BindActive(() => vm.IsBoardRewardCollected, negate: true),
                Collected().BindActive(() => vm.IsBoardRewardCollected)),
            new UiNode("Nearest") { new UiRow() }.BindActive(() => vm.HasOpenTask).BindObject(() => vm.NearestTask, task => Row(
                12,
                // A rotling's picture keeps its own colours.
                Icon(Icons.Board, 44).BindImage(() => task.Sign)
                    .Bind(() => task.Sign, (UiImage image, Sprite? sign) => image.Color = sign?.Picture == null ? Colors.Ink : Colors.White),
                Shrinking(Text("", Lettering.Number)).Grow().BindValue(() => task.TaskDescription),
                Text("", Lettering.Number).BindValue(() => task.CompletedText)).Grow()))
            .BindActive(() => vm.IsActiveChallengeDetail).BindClick("OpenRewardsView"),
        Panel("Finished", Picture(null).Size(228, 228).BindImage(() => vm.BoardRewardItemsImage),
            Text("", Lettering.Heading with { Size = 46 }).BindValue(() => vm.CompletionReward),
            Button("").BindValue(() => vm.CurrentTierView.ClaimButtonText).BindClick("CollectBoard").Named("CollectBoard").LessonTarget(HighlightTarget.ClaimGuildQuestReward))
            .BindActive(() => vm.IsActiveCompletedBoardClaim),
        Panel("ChestsFirst", Picture(null).Size(228, 228).BindImage(() => vm.BoardRewardItemsImage),
            Text("", Lettering.Heading with { Size = 46 }).BindValue(() => vm.CompletionReward),
            Localized(Text("", Lettering.Subheading, wrap: true), "GuildQuest.ChestsFirst"))
            .BindActive(() => vm.IsActiveCompletedBoardClaimInfo).BindClick("OpenRewardsView"),
        Panel("Collected", Picture(null).Size(228, 228).BindImage(() => vm.BoardRewardItemsImage),
            Text("", Lettering.Heading with { Size = 46 }).BindValue(() => vm.CompletionReward),
            Row(10, Icon(Icons.Check, 44, Colors.Mere), Text("", Lettering.Heading, Colors.Mere).BindValue(() => vm.CurrentTierView.ClaimButtonText)),
            Shrinking(Text("", Lettering.Label, Colors.Ash)).BindValue(() => vm.AfterFirstBoard).BindActive(() => vm.AfterFirstBoard))
            .BindActive(() => vm.IsActiveCollectedBoard),
        new UiNode("Chosen").Fill().BindActive(() => vm.HasSelection).BindObject(() => vm.ShownTask, ChosenTask),
    };

    private static UiNode ChosenTask(QuestBoardTaskView task) => new UiNode("Task")
    {
        Panel("Chest", Picture(null).Size(228, 228).BindImage(() => task.ChestIcon),
            Text("", Lettering.Heading with { Size = 46 }).BindValue(() => task.RewardDescription),
            Localized(Text("", Small with { Size = 36 }, wrap: true), "GuildQuest.ChestLocked").BindActive(() => task.IsLocked),
            Row(16,
                Score(task, Colors.Ink),
                Collected().BindActive(() => task.IsCollectedElsewhere),
                Text("", Small, Colors.Ash).BindValue(() => task.RewardItemsDescription)))
            .BindActive(() => task.IsRewardTask),
        Panel("Goal", new UiNode("Sign")
            {
                new UiShape { Color = Colors.Ink, Corners = new Corners(66, 22), TakesInput = false },
                Icon(Icons.Board, 88, Colors.Bone).Anchor(At.Middle).BindImage(() => task.Sign),
                new UiNode("Number")
                {
                    new UiShape { Color = Colors.Lantern, Corners = 12, TakesInput = false }, new UiRow { Padding = new Padding(12, 0, 12, 0) },
                    Text("", Lettering.Number with { Size = 34 }).BindValue(() => task.TaskNumber),
                }.Fit().Anchor(At.Bottom, At.Middle).BindActive(() => task.HasNumber),
            }.Size(132, 152),
            Text("", Lettering.Subheading with { Size = 42 }, wrap: true).LessonTarget(HighlightTarget.TaskDescription).BindValue(() => task.TaskDescription),
            Row(20,
                new UiNode("Bar")
                {
                    new UiShape { Color = Colors.Ink.WithAlpha(0.2f), Corners = 14, TakesInput = false },
                    Bar(0, color: Colors.Mere, ground: Color.Clear, height: 28).Fill().Bind(() => task.CompletedAmount, (Bar bar, float share) => bar.Jump(share)),
                    Bar(0, color: Color.Hex("#E9A52E"), ground: Color.Clear, height: 28).Fill().Bind(() => task.CompletedAmountSolo, (Bar bar, float share) => bar.Jump(share)),
                }.Size(0, 28).Grow(),
                Text("", Lettering.Title with { Size = 46 }).BindValue(() => task.CompletedText))
                // Its frame leaves the words above it whole.
                .With(new TutorialHighlightZeroedAnchorsUIElement { HighlightTarget = HighlightTarget.TaskProgress, ScaleMultiplier = new(1, 0.65f) })
                .BindActive(() => task.QuestTaskComplete, negate: true),
            Row(14,
                Row(0,
                    Row(6, Icon(Icons.Cards, 36).BindImage(() => task.RewardType), Text("", Small).BindValue(() => task.RewardAmount))
                        .BindActive(() => task.IsCollectedElsewhere, negate: true),
                    Collected().BindActive(() => task.IsCollectedElsewhere))
                    .BindActive(() => task.QuestTaskClaimed, negate: true),
                Score(task, Colors.Ash),
                Spring(),
                Text("", Small, Colors.Ash).BindValue(() => task.YourContribution).BindActive(() => task.HasHelpers)),
            Text("", Small, Colors.Ash).BindValue(() => task.Rival).BindActive(() => task.QuestTaskComplete, negate: true),
            Text("", Small, Colors.Ash).BindValue(() => task.CompletedByName).BindActive(() => task.QuestTaskComplete))
            .BindActive(() => task.IsRewardTask, negate: true),
    }.Fill();

    private static UiNode Collected() => Row(6, Icon(Icons.Check, 32, Colors.Mere), Localized(Text("", Small, Colors.Mere), "GuildQuest.BoardRewardButton.Claimed"));

    /// <summary>Under the sign of the page that compares guilds.</summary>
    private static UiNode Score(QuestBoardTaskView task, Color color) =>
        Row(6, Icon(Icons.Cup, 32, color), Text("", Small, color).BindValue(() => task.GuildScoreDescription)).BindActive(() => task.ShowsGuildScore);

    private static UiNode Panel(string name, UiNode picture, params ReadOnlySpan<SceneObject> lines)
    {
        var words = Column(lines.Length > 3 ? 8 : 20, lines).Grow();
        // Chests are large and stand nearer to the edge.
        var isChest = picture.Get<UiImage>() != null;
        return new UiNode(name) { new UiHitArea(), new UiRow { Spacing = isChest ? 20 : 32, Padding = new Padding(isChest ? 20 : 40, 0, 40, 8) }, picture, words }.Fill();
    }

    /// <summary>Why there is nothing to do on the board.</summary>
    private static UiNode Overlays(QuestBoardViewModel vm) => new UiNode("Overlays")
    {
        Waiting().Anchor(At.Middle).TestId(UIElements.QuestPopup.LoadingOverlay).BindActive(() => vm.ShowLoadingIndicator),
        Notice(
            "Join", Icons.Social, Localized(NoticeTitle(), "QuestPopup.Join.Title"),
            Localized(Text("", Lettering.Body with { Size = 34 }, Colors.Ash, At.Middle, wrap: true), "QuestPopup.Join.Text"),
            Localized(Button(""), "QuestPopup.Join.Button").BindClick("OpenSocial").BindActive(() => vm.MayJoinGuild),
            Text("", Lettering.Heading with { Size = 46 }, Colors.Ink, At.Middle, wrap: true).BindValue(() => vm.WhenGuildsOpen).BindActive(() => vm.MayJoinGuild, negate: true))
            .BindActive(() => vm.ShowJoinAGuildOverlay),
        Notice(
            "Cooldown", Icons.Timer, Localized(NoticeTitle(), "QuestPopup.Cooldown.Title"),
            Text("", Lettering.Body with { Size = 34 }, Colors.Ash, At.Middle, wrap: true).BindValue(() => vm.SocialCooldownTimeLeftFormatted))
            .BindActive(() => vm.IsSocialCooldownActive),
        Notice(
            "Ended", Icons.Check, NoticeTitle().BindValue(() => vm.ChallengeOverTitle),
            Text("", Lettering.Body with { Size = 34 }, Colors.Ash, At.Middle, wrap: true).BindValue(() => vm.NextBoard),
            Localized(Button(""), "Popup.Button.Close").BindClick("DismissChallengeEndOverlay")).BindActive(() => vm.ShowChallengeEndOverlay),
    }.Fill();

    private static UiNode NoticeTitle() => Text("", Lettering.Title with { Size = 68 }, Colors.Ink, At.Middle, wrap: true);

    private static UiNode Notice(string name, VectorIcon icon, UiNode title, params ReadOnlySpan<SceneObject> content)
    {
        var panel = new UiNode("Panel")
        {
            new UiShape { Color = Colors.Bone, Corners = new Corners(120, 28), Shadow = LargeShadow },
            new UiColumn { Padding = new Padding(60, 170, 60, 56), Spacing = 30 },
            new SizeFitter { Height = true },
            title,
            Emblem(Icon(icon, 130, Colors.Lantern).Anchor(At.Middle)),
        }.Size(860, 0).Anchor(At.Middle, 0, 40);
        foreach (var part in content)
            panel.AddChild(part);
        return new UiNode(name) { panel }.Fill();
    }
}
