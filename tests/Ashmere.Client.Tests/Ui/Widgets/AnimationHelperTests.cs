/*
 * Drives three UI animation helpers through simulated frames: a snapping scroll view, an animator
 * triggered by game events and a timed rotation. Each test builds its elements in the active scene
 * of a new World, starts a motion and then checks where it has got to. Time passes only through
 * Frames, in steps of 0.02 seconds, so the frame counts decide which phase of a motion the asserts
 * see.
 */
namespace Ashmere.Client.Tests.Ui.Widgets;

using System.Numerics;
using Ashmere.StoryEngine;
using Ashmere.UX.Popup;

public sealed class AnimationHelperTests
{
    private readonly World _world = new();

    /// <summary>
    /// Five pages leave four gaps, so a release at 0.6 is 0.6 * 4 = 2.4 and settles on page 2, and
    /// 0.9 gives 3.6 and page 4. With a threshold of 0.1 the same release at 0.6 must end on page
    /// 0.
    /// </summary>
    [Theory]
    [InlineData(0.6f, 1, 2)]
    [InlineData(0.6f, 0.1f, 0)]
    [InlineData(0.9f, 1, 4)]
    public void A_page_settles_where_it_is_nearest(float released, float currentCounts, int page)
    {
        var content = new UiNode("content").Size(500, 500);
        ScrollView view = new() { Content = content.Rect(), Horizontal = true, Vertical = true };
        ScrollRectSnap snap = new() { Screens = 5, CurrentTargetThreshold = currentCounts };
        _world.ActiveScene.Add(new UiNode("screen") { new Canvas(), new UiNode("view") { view, snap, content }.Size(100, 100) });
        var pages = new List<int>();
        snap.OnSnapEvent.Listen(pages.Add);
        view.Position = new Vector2(released);
        snap.DragEnd();
        Frames(60);
        // One drag end raises the event twice, both times with the page it settles on.
        Assert.Equal([page, page], pages);
        Assert.Equal(page / 4f, view.HorizontalPosition, 5);
        Assert.Equal(page / 4f, view.VerticalPosition, 5);
        // No frame passes between the two calls, so the second has to win over a snap that has
        // only just begun.
        snap.SnapHorizontal(5);
        snap.SnapHorizontal(1);
        Frames(60);
        Assert.Equal(1, pages[^1]);
    }

    [Fact]
    public void An_event_of_the_game_moves_an_element_which_tells_when_it_is_there()
    {
        var controller = new AnimatorController
        {
            Rig = Rig.Self,
            Parameters = [new("Wave", AnimatorParameterKind.Trigger)],
            Layers =
            [
                new("Base",
                    new AnimatorState("Rest") { Transitions = [new("Waving", "Wave")] },
                    new AnimatorState("Waving") { Entered = AnimatorEventNotifier.Send("waves") }),
            ],
        };
        var element = _world.ActiveScene.Add("element");
        var heard = element.Add<AnimatorEventReceiverProxy>();
        element.Add(new Animator { Controller = controller });
        element.Add(new AnimationTriggerByEvent { Triggers = [new() { TriggerId = "Wave", RelatedEvent = GameEvent.PopupOpened, Delay = 0.5f }] });
        StoryManager.Instance.Init(null!, null!, null!);

        // An unrelated event gets a full second, twice the delay, to prove that it triggers
        // nothing.
        StoryManager.Instance.Event(GameEvent.QuestPopupClosed, null);
        Frames(50);
        Assert.False(heard.ConsumeEvent("waves"));
        StoryManager.Instance.Event(GameEvent.PopupOpened, null);
        // These 0.4 seconds are still within the delay of 0.5; the next 40 frames go past it.
        Frames(20);
        Assert.False(heard.ConsumeEvent("waves"));
        Frames(40);
        Assert.Equal("waves", heard.LastReceivedEvent);
        Assert.True(heard.ConsumeEvent("waves"));
        Assert.False(heard.ConsumeEvent("waves"));
    }

    [Fact]
    public void A_turn_takes_its_time()
    {
        var half = Angles.ToRotation(new Vector3(0, 90, 0));
        var turn = _world.ActiveScene.Add("thing").Add(new TargetedRotationAnimation { Target = half, Delay = 1 });
        Frames(5);
        Assert.Equal(Quaternion.Identity, turn.Transform.Rotation);
        turn.Animate();
        // Delay acts as the length of the turn: after 0.5 of 1 second it has done 45 of 90
        // degrees.
        Frames(25);
        Assert.Equal(45, turn.Transform.LocalAngles.Y, 1);
        Assert.False(turn.IsFinished);
        Frames(30);
        Assert.True(turn.IsFinished);
    }

    private void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            _world.Frame(0.02f);
    }
}
