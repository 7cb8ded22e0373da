namespace Ashmere.Tests;

using System.Numerics;
using Ashmere.Map;
using Ashmere.StoryEngine;

/// <summary>Fingers on the glass, and what the camera makes of them.</summary>
public sealed class MapGestureTests : IDisposable
{
    private readonly GameRun _game = new();
    private readonly InputService _input;
    private int _taps;

    public MapGestureTests()
    {
        _game.World.Use<Screen>().DotsPerInch = 300; // where ten pixels are less than a millimetre
        _game.EnterMap();
        _input = _game.World.Use<InputService>();
        _game.Run(2); // the curtain opens
        StoryManager.Instance.GameEventListeners += (e, _) => _taps += e == GameEvent.BackgroundClick ? 1 : 0;
        Camera.SetHeadingMode(MapHeadingMode.LookAround);
        Camera.SetTargetHeading(0, animate: false);
        MapCamera.Zoom = 1;
        Frames(2);
    }

    private static MapCamera Camera => GameRun.States.CurrentState!.GetParent<MapState>().Controller!.GetCamera();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(200, 700, 500, 720)]
    [InlineData(600, 300, 650, 600)]
    [InlineData(650, 900, 100, 800)]
    public void The_ground_goes_with_the_finger_also_through_north(float x, float y, float toX, float toY)
    {
        var grabbed = YawUnder(x, y);
        Drag(0, new(x, y), new(toX, toY), 12);
        Assert.Equal(0, Angles.Difference(grabbed, YawUnder(toX, toY)), 0.5f);
        Assert.True(Math.Abs(Angles.Difference(0, Camera.GetHeading())) > 10);
        Assert.Equal(Camera.GetHeading(), Camera.Transform.Parent!.LocalAngles.Y, 0.01f);
    }

    [Fact]
    public void A_wide_window_answers_from_edge_to_edge()
    {
        _game.World.Use<Screen>().Size = new(1440, 810);
        Frames(2);
        var grabbed = YawUnder(1300, 300);
        Drag(0, new(1300, 300), new(1200, 450), 12);
        Assert.Equal(0, Angles.Difference(grabbed, YawUnder(1200, 450)), 0.5f);
    }

    [Fact]
    public void A_swipe_runs_out_without_a_halt_and_never_whirls()
    {
        Drag(0, new(200, 700), new(500, 700), 6);
        _input.Release(0, new(500, 700));
        var steps = Steps(30);
        Assert.True(Math.Abs(steps[0]) > 3);
        for (var i = 1; i < steps.Length; i++)
            Assert.InRange(steps[i] / steps[i - 1], 0.7f, 1);

        // Across the avatar's feet, where no finger has a hold on the ground.
        var feet = Camera.GetCamera().WorldToScreen(Vector3.Zero).AsVector2();
        for (var above = -40; above <= 40; above += 10)
        {
            var from = feet + new Vector2(-60, above);
            _input.Press(0, from);
            Frames(1);
            for (var i = 1; i <= 12; i++)
            {
                _input.Move(0, from + new Vector2(i * 10, 0));
                Assert.InRange(Math.Abs(Steps(1)[0]), 0, 30);
            }

            _input.Release(0, from);
            Assert.InRange(Math.Abs(Steps(30).Sum()), 0, 180);
        }
    }

    [Fact]
    public void A_quick_swipe_taps_nothing()
    {
        _input.Press(0, new(200, 700));
        Frames(1);
        _input.Move(0, new(500, 700));
        _input.Release(0, new(500, 700));
        Frames(2);
        Assert.Equal(0, _taps);
    }

    [Fact]
    public void Two_fingers_zoom_and_the_one_that_stays_goes_on_in_peace()
    {
        _input.Press(1, new(200, 900));
        _input.Press(2, new(500, 900));
        Frames(2);
        for (var i = 1; i <= 9; i++)
        {
            _input.Move(2, new(500 - i * 20, 900));
            Frames(1);
        }

        Assert.Equal(1 - 180 / 720f, MapCamera.Zoom, 0.001f);
        Assert.Equal(0, Camera.GetHeading());

        // One finger lifts, and another lands far away in the next frame.
        Lift(2, new(320, 900));
        Frames(1);
        _input.Press(3, new(700, 200));
        Frames(2);
        Assert.Equal(1 - 180 / 720f, MapCamera.Zoom, 0.001f);
        Lift(3, new(700, 200));
        Frames(2);
        Lift(1, new(200, 900));
        Frames(3);
        Assert.Equal((0, 0), (_taps, Camera.GetHeading()));

        // Beyond an end nothing is stored up, by fingers or by the wheel.
        Drag(1, new(200, 900), new(200, 900), 1);
        Drag(2, new(260, 900), new(700, 900), 4);
        Assert.Equal(1, MapCamera.Zoom);
        _input.Move(2, new(628, 900));
        Frames(1);
        Assert.Equal(0.9f, MapCamera.Zoom, 0.001f);
        _input.TurnWheel(new(360, 900), 12);
        Frames(10);
        _input.TurnWheel(new(360, 900), -1);
        Frames(2);
        Assert.InRange(MapCamera.Zoom, 0.9f, 0.97f);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_tap_does_not_throw_the_map_round_on_its_way_to_the_compass()
    {
        Camera.SetTargetHeading(170, animate: false);
        Frames(2);
        PopupManager.Instance.GetFromCache<MapHUD>()!.MapOrientationButton.Get<UiButton>()!.Clicked.Tell();
        Assert.InRange(Steps(3).Sum(), -120, -20);
        _input.Press(0, new(200, 900));
        Assert.InRange(Steps(2).Sum(), -50, -10);
        _input.Release(0, new(200, 900));
        Frames(60);
        Assert.Equal(0, Angles.Difference(0, Camera.GetHeading()), 0.1f);
        Assert.Equal(1, _taps);
    }

    [Fact]
    public void Words_that_ask_for_a_gesture_hear_it_themselves()
    {
        var story = StoryManager.Instance;
        story.BeginChapter<PanContextTutorial>();
        var words = FindWords("Drag the map to look around");
        Drag(0, words, words + new Vector2(200, 0), 12);
        _input.Release(0, words + new Vector2(200, 0));
        _game.Until(() => !story.IsRunningChapter<PanContextTutorial>());

        story.BeginChapter<ZoomContextTutorial>();
        _input.TurnWheel(FindWords("Pinch, or turn the wheel, to see more of the map"), -12);
        _input.TurnWheel(FindWords("And the other way, to come closer"), 12);
        _game.Until(() => !story.IsRunningChapter<ZoomContextTutorial>());
        Assert.Empty(_game.Problems);

        Vector2 FindWords(string text)
        {
            UiText? words = null;
            _game.Until(() => (words = _game.World.Find<MessageFeedPopup>()?.Owner.GetAllBelow<UiText>().Find(said => said.Text == text)) != null);
            Frames(30);
            return words!.Owner.GetAbove<Canvas>()!.WorldToScreen(words.Transform.Position);
        }
    }

    [Fact]
    public void The_compass_hides_where_nobody_could_turn_the_map_back()
    {
        Camera.SetTargetHeading(170, animate: false);
        Frames(2);
        var compass = PopupManager.Instance.GetFromCache<MapHUD>()!.MapOrientationButton.Get<UiGroup>()!;
        Assert.True(compass.TakesInput);
        StoryManager.Instance.BeginChapter<WaitForCombat104>();
        Frames(2);
        Assert.False(compass.TakesInput);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_swipe_does_not_carry_the_map_beyond_what_it_is_turned_to()
    {
        Drag(0, new(200, 700), new(500, 700), 6);
        Lift(0, new(500, 700));
        Frames(2);
        Camera.SetTargetHeading(90, animate: true);
        Frames(300);
        Assert.Equal(90, Camera.GetHeading(), 0.1f);
    }

    [Fact]
    public void Fingers_stop_the_map_on_its_way_only_where_they_can_turn_it()
    {
        Assert.InRange(TouchOnTheWay(), 1, 89);
        StoryManager.Instance.BeginChapter<WaitForCombat104>();
        Assert.Equal(90, TouchOnTheWay(), 0.1f);

        float TouchOnTheWay()
        {
            Camera.SetTargetHeading(0, animate: false);
            Frames(2);
            Camera.SetTargetHeading(90, animate: true);
            Frames(3);
            _input.Press(0, new(200, 900));
            _input.Press(1, new(500, 900));
            Frames(2);
            Lift(0, new(200, 900));
            Lift(1, new(500, 900));
            Frames(300);
            return Camera.GetHeading();
        }
    }

    private static float YawUnder(float x, float y)
    {
        var ray = Camera.GetCamera().RayThrough(new(x, y));
        var ground = ray.Origin - ray.Direction * (ray.Origin.Y / ray.Direction.Y) - Camera.Transform.Parent!.Position;
        return float.RadiansToDegrees(MathF.Atan2(ground.X, ground.Z));
    }

    /// <summary>The finger stays down.</summary>
    private void Drag(int finger, Vector2 from, Vector2 to, int frames)
    {
        _input.Press(finger, from);
        Frames(2);
        for (var i = 1; i <= frames; i++)
        {
            _input.Move(finger, Vector2.Lerp(from, to, i / (float)frames));
            Frames(1);
        }
    }

    private void Lift(int finger, Vector2 at)
    {
        _input.Release(finger, at);
        _input.Leave(finger);
    }

    /// <summary>How far the map turns in each frame.</summary>
    private float[] Steps(int frames)
    {
        var steps = new float[frames];
        for (var i = 0; i < frames; i++)
        {
            var before = Camera.GetHeading();
            Frames(1);
            steps[i] = Angles.Difference(before, Camera.GetHeading());
        }

        return steps;
    }

    private void Frames(int count)
    {
        for (; count > 0; count--)
            _game.World.Frame(1 / 30f);
    }
}
