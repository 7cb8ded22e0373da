namespace Ashmere.Content.Screens;

using Ashmere.Model.Storyline;
using static Ashmere.Content.Kit;

public sealed class StorylinePopupDesign : PopupDesign<StorylinePopup>
{
    /// <summary>Three stones fill the screen.</summary>
    private const float Stone = 360;

    protected override StorylinePopup Design(UiNode canvas)
    {
        var popup = new StorylinePopup { SortOnTopDepth = true };
        canvas.Add(new UiNode("Page")
        {
            new FadeEntrance(),
            new UiNode("Sky") { new LakeSky { Light = Daylight.Dusk.Light, Horizon = 0.62f, Width = 4, Sun = new(0.12f, 0.8f), SunRadius = 0.15f } }.Fill().Beyond(),
            // The land goes on below the filmed piece.
            Shape(Color.Hex("#717E6B")).Fill(0, 1300, 0, 0).Beyond(),
            RoadStage.Create(popup).Top(1260, 60).Beyond(),
            new UiNode("Story")
            {
                ViewModel(out StorylineViewModel vm).Out(out var controller),
                // Uncut: in a wide window the stones go on as the road does.
                new UiNode("Touch") { new UiHitArea() }.Fill().Beyond(),
                new UiNode("Milestones") { new UiRow { Padding = new Padding(Stone, 0, Stone, 0), Align = At.Middle } }.BindList(() => vm.Milestones, Milestone)
                    .Size(0, 230).Anchor(At.LowerLeft, 0, 660).Fit(height: false).Out(out var stones),
                new ScrollView { Content = stones.Rect(), Horizontal = true, Vertical = false }.Out(out var scroll),
                new UiNode("Head").BindObject(() => vm.SelectedMission, Head).Top(150, 44, 44),
                Row(10).BindList(() => vm.Milestones, SmallStone).Size(0, 28).Fit(height: false).Anchor(At.UpperLeft, 44, -200),
                Localized(Shrinking(TextOverWorld("", Lettering.Subheading)), "StorylinePopup.Purpose").Top(50, 246, 44),
                IconButton(Icons.Close).Anchor(At.UpperRight, -40, -44).BindClick("OnCloseClick"),
                new UiNode("Mission").BindObject(() => vm.SelectedMission, Mission).Bottom(650),
            }.Fill(),
        }.Fill());
        (popup.Controller, popup.MilestoneScrollRect) = (controller, scroll);
        return popup;
    }

    protected override void Preview(StorylinePopup popup)
    {
        var game = PreviewGame.Current;
        if (game.PlayerInfo == null)
        {
            var lookup = Ged.Instance.StorylineLookup;
            var progress = game.Player.Player.StorylineProgress!;
            progress.Load(lookup);
            for (var i = 0; i < 6; i++)
                progress.MarkMissionAsFinished(lookup, lookup.GetMission(i)!.Uid);
            StorylinePopup.HintedUid = lookup.GetMission(5)!.Uid;
        }

        popup.Initialize(game.Pipeline, game.Player.Player);
    }

    private static UiNode Head(StorylineMissionViewModel mission) => new UiNode("Chapter")
    {
        new UiColumn(),
        TextOverWorld("", Lettering.Subheading).BindValue(() => mission.ChapterTitle),
        Shrinking(TextOverWorld("", Lettering.Display)).BindValue(() => mission.ChapterName),
    }.Fill(0, 0, 110, 0);

    /// <summary>The whole way, with a gap after each chapter.</summary>
    private static UiNode SmallStone(StorylineMilestoneViewModel milestone) => new UiNode("Stone")
    {
        new UiNode("Mission")
        {
            Small(Colors.Ash).BindActive(() => milestone.IsFinished, negate: true),
            Small(Colors.Lantern).BindActive(() => milestone.IsFinished),
            new UiNode("Chosen") { new UiShape { Color = Colors.Ember, Corners = new Corners(14, 6), Border = 4, BorderColor = Colors.Bone, TakesInput = false } }
                .Fill(-4, -6, -4, -2).BindActive(() => milestone.IsSelected),
        }.Fill().BindActive(() => milestone.IsMission),
    }.Size(22, 28).BindActive(() => milestone.IsAvailable);

    /// <summary>Dark at its edge, so that it also shows before the sun.</summary>
    private static UiNode Small(Color color) => new UiNode("Face")
    {
        new UiShape { Color = color, Corners = new Corners(11, 4), Border = 3, BorderColor = Colors.Ink, TakesInput = false }
    }.Fill();

    private static UiNode Milestone(StorylineMilestoneViewModel milestone) => new UiNode("Milestone")
    {
        new UiHitArea(),
        new UiButton(),
        new UiNode("Chosen") { new UiShape { Color = Colors.Bone, Corners = new Corners(76, 26), TakesInput = false } }.Size(152, 172).Anchor(At.Middle)
            .BindActive(() => milestone.IsSelected),
        new UiNode("Current") { new UiShape { Color = Color.Clear, Ring = 10, RingColor = Colors.Lantern, Corners = new Corners(76, 26), TakesInput = false }, new Pulse() }
            .Size(152, 172).Anchor(At.Middle).BindActive(() => milestone.IsCurrent),
        new UiNode("Stone")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(66, 20), Shadow = SmallShadow, TakesInput = false },
            Shape(Color.White, new Corners(60, 14)).Fill(6).BindColor(() => milestone.Color),
            Shape(Color.Hex("#858E85"), new Corners(60, 14)).Fill(6).BindActive(() => milestone.IsUnlocked, negate: true),
            Text("", Lettering.Subheading, Colors.Ink, At.Middle, wrap: true).Fill(6, 20, 6, 0).BindValue(() => milestone.ShortTitle),
            Disc(Icons.Check, Colors.Mere).BindActive(() => milestone.IsFinished),
            Disc(Icons.Lock, Colors.Ink).BindActive(() => milestone.IsUnlocked, negate: true),
        }.Size(132, 150).Anchor(At.Middle).BindActive(() => milestone.IsMission),
        Row(28, Lived("FTUE.Chapter_01.title"), Lived("FTUE.Chapter_02.title")).Size(0, 150).Anchor(At.Left, At.Right, 60, 0).Fit(height: false)
            .BindActive(() => milestone.IsFirst),
        new UiNode("Chest") { Picture(null).Fill().BindImage(() => milestone.Sprite), Disc(Icons.Check, Colors.Mere).BindActive(() => milestone.IsFinished) }
            .Size(150, 150).Anchor(At.Middle).BindActive(() => milestone.IsMission, negate: true),
    }.Size(Stone, 230).BindClick("OnMilestoneClick");

    /// <summary>A chapter of the first hour. It has no missions to look back at.</summary>
    private static UiNode Lived(string title) => new UiNode("Lived")
    {
        new UiShape { Color = Colors.Ink, Corners = new Corners(66, 20), Shadow = SmallShadow, TakesInput = false },
        Shape(Colors.Sand, new Corners(60, 14)).Fill(6),
        Localized(Shrinking(Text("", Lettering.Label, Colors.Ink, At.Middle, wrap: true), 20), title).Fill(14, 20, 14, 0),
        Disc(Icons.Check, Colors.Mere),
    }.Size(132, 150);

    private static UiNode Disc(VectorIcon icon, Color color) => new UiNode("Disc")
    {
        new UiShape { Color = color, Corners = 26, Border = 4, BorderColor = Colors.Ink, TakesInput = false },
        Icon(icon, 30, Colors.White).Anchor(At.Middle),
    }.Size(52, 52).Anchor(At.UpperRight, At.Middle, -8, -12);

    private static UiNode Mission(StorylineMissionViewModel mission) => new UiNode("Sheet")
    {
        SheetGround(),
        new UiColumn { Padding = new Padding(44, 40, 44, 40), Spacing = 16 },
        Row(16,
            Column(0,
                Text("", Lettering.Title).BindValue(() => mission.Name),
                Text("", Lettering.Label, Colors.Ash).BindValue(() => mission.Title)).Grow(),
            Icon(Icons.Encounter, 112).BindImage(() => mission.Sprite)),
        Column(0).BindList(() => mission.IntroMessages, said => Said(said, Colors.White)),
        Column(0).BindList(() => mission.OutroMessages, said => Said(said, Colors.Shallows.WithAlpha(0.35f))),
        Advice(mission).Grow().BindActive(() => mission.IsFinished, negate: true),
        Row(12).BindList(() => mission.Rewards, Reward).Size(0, 150),
    }.Fill();

    private static UiNode Said(StorylineMissionMessageViewModel said, Color ground) => new UiNode("Said")
    {
        new UiShape { Color = ground, Corners = new Corners(30, 12) },
        new UiColumn { Padding = new Padding(28, 18, 28, 18) },
        Text("", Lettering.Body, Colors.Ink, wrap: true).BindValue(() => said.Text),
    };

    /// <summary>Where it goes on: the sign as it stands on the map, and a word about it.</summary>
    private static UiNode Advice(StorylineMissionViewModel mission) => new UiNode("Advice")
    {
        new UiShape { Color = Colors.White, Corners = new Corners(30, 14) },
        new UiRow { Padding = new Padding(32, 0, 32, 0), Spacing = 32, Align = At.Middle },
        new UiNode("Sign")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(52, 18), TakesInput = false },
            Shape(Color.White, new Corners(46, 12)).Fill(6).BindColor(() => mission.Color),
            Icon(Icons.Story, 44, Colors.Ink).Anchor(At.Top, 0, -18),
            Text("", Lettering.Label, Colors.Ink, At.Middle).Bottom(40, 12).BindValue(() => mission.ShortTitle),
        }.Size(104, 120).BindActive(() => mission.IsUnlocked),
        Text("", Lettering.Body, wrap: true).Grow().BindValue(() => mission.Advice).BindActive(() => mission.IsUnlocked, negate: true),
        ShowOnMap(mission).Grow().BindClick("OnAdviceClick").BindActive(() => mission.IsUnlocked),
    };

    private static UiNode ShowOnMap(StorylineMissionViewModel mission)
    {
        var button = SmallButton("").Named("ShowOnMap").With(new PressedBy { Keys = [Key.Enter] });
        button.Find("Label")!.BindValue(() => mission.Advice);
        return button;
    }

    private static UiNode Reward(StorylineMissionRewardViewModel reward) => new UiNode("Reward")
    {
        new UiShape { Color = Colors.Sand, Corners = new Corners(24, 14) },
        Picture(null).Size(92, 92).Anchor(At.Top, 0, -8).BindImage(() => reward.Icon),
        Text("", Lettering.Number, Colors.Ink, At.Middle).Bottom(44, 4).BindAmount(() => reward.Amount),
    }.Size(0, 150).Grow();
}
