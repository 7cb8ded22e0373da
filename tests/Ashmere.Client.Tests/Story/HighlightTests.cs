namespace Ashmere.Client.Tests.Story;

using System.Numerics;
using Ashmere.StoryEngine;
using Ashmere.UX;

public sealed class HighlightTests
{
    private readonly World _world = new();

    [Fact]
    public void Lessons_find_only_what_shows()
    {
        SceneObject hidden = Add(HighlightTarget.FightButton), shown = Add(HighlightTarget.FightButton);
        hidden.Active = false;
        Assert.Same(shown.Get<TutorialHighlightUIElement>(), StoryManager.Instance.FindTrackable(HighlightTarget.FightButton));
        Assert.Null(StoryManager.Instance.FindTrackable(HighlightTarget.ShopTab));
        shown.Destroy();
        Assert.Empty(StoryManager.Instance.FindTrackables(HighlightTarget.FightButton));
    }

    [Fact]
    public void A_highlight_takes_turns_between_its_targets_and_hides_without_one()
    {
        var highlight = AddHighlight();
        var first = new Target();
        var second = new Target();
        highlight.Track(first, TutorialHighlightType.Rings, additional: false);
        highlight.Track(second, TutorialHighlightType.Rings, additional: true);
        _world.Frame(0.1f);
        Assert.Equal((0, 1), (first.Followed, second.Followed));
        for (var i = 0; i < 12; i++)
            _world.Frame(0.1f);
        Assert.True(first.Followed > 0);

        highlight.Track(null, TutorialHighlightType.Rings, additional: false);
        Assert.False(highlight.Owner.Active);
    }

    [Fact]
    public void A_highlight_can_wait_before_it_shows_several_targets_in_turns()
    {
        var highlight = AddHighlight();
        Target first = new(), second = new();
        highlight.TrackWithDelay([first, second], 0.5f, TutorialHighlightType.Rings);
        _world.Frame(0.1f);
        Assert.False(highlight.IsShown && highlight.Look.Alpha > 0);
        for (var i = 0; i < 15; i++)
            _world.Frame(0.1f);
        Assert.Equal((1, true), (highlight.Look.Alpha, second.Followed > 0));

        highlight.Track([], TutorialHighlightType.Rings);
        Assert.False(highlight.Owner.Active);
    }

    [Fact]
    public void A_highlight_steps_aside_while_its_target_is_covered()
    {
        var highlight = AddHighlight();
        var target = new Target();
        highlight.Track(target, TutorialHighlightType.Rings, additional: false);
        foreach (var isInSight in (bool[])[true, false, true])
        {
            target.IsInSight = isInSight;
            for (var i = 0; i < 5; i++)
                _world.Frame(0.1f);
            Assert.Equal((isInSight, isInSight ? 1 : 0, !isInSight), (highlight.IsShown, highlight.Look.Alpha, highlight.IsAway));
        }
    }

    [Fact]
    public void Rings_leave_free_what_they_surround()
    {
        var highlight = AddHighlight();
        var ring = new CircularHighlightAnimator { Look = new UiGroup() };
        highlight.Owner.AddChild(new UiNode("Ring") { ring.Look, ring }.Span(At.LowerLeft, At.UpperRight, 0, 0, 0, 0));
        highlight.Rings = [ring];
        var card = new Target { Size = new Vector2(240, 360) };
        highlight.Track(card, TutorialHighlightType.Rings, additional: false);
        for (var i = 0; i < 30; i++)
        {
            _world.Frame(0.1f);
            Assert.InRange(ring.Rect.Width, card.Size.X, card.Size.X + 90);
            Assert.InRange(ring.Rect.Height, card.Size.Y, card.Size.Y + 90);
        }
    }

    [Theory]
    [InlineData(150)]
    [InlineData(540)]
    [InlineData(930)]
    public void The_hand_leaves_a_card_at_the_foot_free(float across)
    {
        var highlight = AddHighlight();
        highlight.Hand = highlight.Owner.AddChild(new UiNode("Hand")).Rect();
        highlight.Rect.AnchorMin = highlight.Rect.AnchorMax = default;
        highlight.Rect.AnchoredPosition = new Vector2(across, 370);
        var card = new Target { Size = new Vector2(240, 360) };
        highlight.Track(card, TutorialHighlightType.Rings, additional: false);
        _world.Frame(0.1f);
        // Also its lowest words.
        Assert.InRange(highlight.Rect.AnchoredPosition.Y + highlight.Hand.AnchoredPosition.Y, 370 - card.Size.Y / 2 - 30, 370 - card.Size.Y / 2 - 8);
        // It comes from below.
        Assert.True(highlight.Hand.LocalScale.Y > 0);
    }

    [Fact]
    public void A_highlight_shows_the_way_to_a_target_on_another_page()
    {
        var highlight = AddHighlight();
        Target target = new(), tab = new();
        Target? found = target, way = tab;
        highlight.Track(() => found, TutorialHighlightType.Rings, () => way);
        Run();
        // What is said about the target waits until it is in sight.
        Assert.Equal((true, true, 0), (highlight.IsShown, highlight.IsAway, target.Followed));
        (found, way) = (null, null);
        Run();
        Assert.False(highlight.IsShown);
        found = target;
        Run();
        Assert.Equal((true, false), (highlight.IsShown, highlight.IsAway));
        Assert.True(target.Followed > 0);

        void Run()
        {
            for (var i = 0; i < 20; i++)
                _world.Frame(0.1f);
        }
    }

    private TutorialHighlight AddHighlight()
    {
        var area = new UiHitArea();
        var look = new UiGroup();
        var highlight = new TutorialHighlight { HitArea = area, Look = look };
        _world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), new UiNode("Highlight") { area, look, highlight }.Size(100, 100) });
        return highlight;
    }

    private SceneObject Add(HighlightTarget target) =>
        _world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), new UiNode("Button") { new TutorialHighlightUIElement { HighlightTarget = target } } }).Find("Button")!;

    private sealed class Target : ITrackable
    {
        public int Followed { get; private set; }

        public bool IsInSight { get; set; } = true;

        public Vector2 Size { get; init; }

        public Vector2 GetViewportPos() => default;
        public void SetCanvasPos(UiRect rt, Canvas canvas) => Followed++;

        public void ScaleTracker(UiRect rt)
        {
        }
    }
}
