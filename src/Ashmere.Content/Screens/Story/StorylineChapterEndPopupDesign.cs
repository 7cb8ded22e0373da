namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>With each mission of the chapter a lamp comes on along the shore.</summary>
public sealed class StorylineChapterEndPopupDesign : PopupDesign<StorylineChapterEndPopup>
{
    private const float SecondsPerLamp = 0.25f;

    protected override StorylineChapterEndPopup Design(UiNode canvas)
    {
        var stage = BayStage.Create(out var lamps, out var sights);
        canvas.Add(new UiNode("Page")
        {
            new FadeEntrance(),
            new UiHitArea(),
            stage,
            Shape(Colors.Ink.WithAlpha(0.6f), lower: Colors.Ink.WithAlpha(0)).Top(460).Beyond(),
            Shape(Colors.Ink.WithAlpha(0), lower: Colors.Ink.WithAlpha(0.85f)).Bottom(660).Beyond(),
            ViewModel(out StorylineChapterEndPopup.StorylineChapterCompleteViewModel vm).Out(out var controller),
            Text("", Lettering.Subheading with { Size = 60 }, Colors.Lantern, At.Middle).Top(70, 84).BindValue(() => vm.ChapterTitle),
            Shrinking(Text("", Lettering.Display with { Size = 156, LineHeight = 0.9f }, Colors.Bone, At.Top, wrap: true)).Top(300, 166, 130).BindValue(() => vm.ChapterName),
            Row(36,
                new UiNode("Badge")
                {
                    new UiShape { Color = Colors.Bone, Corners = new Corners(71, 28) },
                    Shape(Colors.Ink, new Corners(65, 22)).Fill(6),
                    Shape(Color.White, new Corners(58, 15)).Fill(13).BindColor(() => vm.Color),
                    Text("", Lettering.Display with { Size = 62 }, Colors.Ink, At.Middle).Fill(0, 6, 0, 0).BindValue(() => vm.ShortMissionTitle),
                }.Size(142, 162),
                Lamps(out var tiers).Grow()).Bottom(162, 270, 54),
            Localized(Text("", Lettering.Title, Colors.Lantern, At.Middle), "MissionEndInfo.Completed").Bottom(70, 458),
            Localized(Button("", large: true), "MissionEnd.ClaimReward").Bottom(136, 84, 60).Out(out UiButton close),
        }.Fill());
        var popup = new StorylineChapterEndPopup { SortOnTopDepth = true, Controller = controller, TierRoot = tiers };
        close.Clicked.Add(popup.OnClickClose);
        canvas.Add(new UiNode("Shore") { new Shore { Popup = popup, Lamps = lamps, Sights = sights } });
        return popup;
    }

    protected override void Preview(StorylineChapterEndPopup popup) =>
        popup.Initialize(PreviewGame.Current.Player.Player, Ged.Instance.StorylineLookup.GetMission(3)!, null);

    private static UiNode Lamps(out PopupTierRoot tiers)
    {
        var stone = new UiNode("Lamp")
        {
            new UiNode("Lit")
            {
                new UiShape
                {
                    Color = Color.Hex("#FFE2A0"), LowerColor = Colors.Lantern, Corners = new Corners(40, 12),
                    Shadow = new Shadow(0, 46, Colors.Lantern.WithAlpha(0.75f))
                }
            }.Fill().Out(out var done),
            Shape(Colors.Slate, new Corners(40, 12)).Fill().Out(out var dark),
        }.Size(0, 86).Grow();
        var node = new UiNode("Lamps")
        {
            new UiSlider { Interactable = false }.Out(out var progress),
            new UiNode("Row") { new UiRow { Spacing = 18 } }.Fill().Out(out var row),
            new UiNode("Template") { stone }.Hidden(),
        }.Size(0, 86);
        tiers = node.Add(new PopupTierRoot
        {
            Progress = progress, PointContainer = row.Transform, SecondsPerTier = SecondsPerLamp,
            PointTemplate = stone.Add(new PopupTierPoint { Done = done, Current = dark, NotDone = dark }),
        });
        return node;
    }

    /// <summary>The shore follows the lamps in the row.</summary>
    private sealed class Shore : SceneComponent
    {
        public required StorylineChapterEndPopup Popup { get; set; }
        public required List<(SceneObject Post, SceneObject Light)> Lamps { get; set; }
        public required List<SceneObject> Sights { get; set; }

        protected override void OnFrame()
        {
            var points = Popup.TierRoot.Points;
            for (var i = 0; i < Lamps.Count; i++)
                (Lamps[i].Post.Active, Lamps[i].Light.Active) = (i < points.Count, i < points.Count && points[i].Done.Active);
            // The first chapter has the shore alone.
            for (var i = 0; i < Sights.Count; i++)
                Sights[i].Active = Popup.ChapterIndex == i + 1;
        }
    }
}
