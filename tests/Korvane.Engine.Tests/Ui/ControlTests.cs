namespace Korvane.Engine.Tests;

public sealed class ControlTests
{
    private readonly UiWorld _ui = new();

    [Fact]
    public void A_scenes_listeners_stay_and_follow_copies_while_code_adds_and_clears_its_own()
    {
        var template = new UiNode
        {
            new Counter().Out(out var counter),
            new UiButton { Clicked = { counter.Count } }.Out(out var button),
        };
        button.Clicked.Listen(() => throw new InvalidOperationException("never copied"));
        var copy = _ui.World.Copy(template, _ui.Canvas.Transform);
        var twin = copy.Get<UiButton>()!;
        Assert.Equal((1, 0), (twin.Clicked.SetByScene.Count, twin.Clicked.AddedCount));

        var added = 0;
        twin.Clicked.Listen(() => added++);
        twin.Click();
        twin.Clicked.Clear();
        twin.Click();
        Assert.Equal((1, 2, 0), (added, copy.Get<Counter>()!.Counted, counter.Counted));

        Assert.Throws<InvalidOperationException>(() => twin.Clicked.Add(() => added++));
        twin.Clicked.Add(static () => { });
    }

    [Fact]
    public void An_error_in_a_listener_reaches_the_log_and_not_the_others()
    {
        var log = new List<string>();
        _ui.World.Log.Written += (text, _, _) => log.Add(text);
        var button = _ui.Show(new UiNode { new UiButton() }).Get<UiButton>()!;
        var heard = 0;
        button.Clicked.Listen(() => throw new InvalidOperationException("broken"));
        button.Clicked.Listen(() => heard++);
        button.Click();
        Assert.Equal(1, heard);
        Assert.Contains("broken", Assert.Single(log));
    }

    [Fact]
    public void Controls_answer_only_while_they_and_their_groups_allow_it()
    {
        var look = new Look();
        _ui.Show(new UiNode
        {
            new UiGroup { Interactable = false }.Out(out var group),
            new UiNode { look, new UiButton().Out(out var button) },
        });
        var clicks = 0;
        button.Clicked.Listen(() => clicks++);
        button.Click();
        Assert.Equal((0, ControlState.Disabled), (clicks, look.State));
        group.Interactable = true;
        Assert.Equal(ControlState.Normal, look.State);
        button.Interactable = false;
        Assert.Equal(ControlState.Disabled, look.State);
    }

    [Fact]
    public void One_toggle_of_a_group_is_on()
    {
        var heard = new List<string>();
        var group = new UiToggleGroup();
        _ui.Show(new UiNode { group });
        UiToggle[] toggles = [.. Enumerable.Range(0, 3).Select(i =>
        {
            var toggle = new UiToggle { Group = group };
            toggle.Changed.Listen(on => heard.Add($"{i}{on}"));
            _ui.Show(new UiNode { toggle });
            return toggle;
        })];

        toggles[1].IsOn = true;
        toggles[2].OnPointerClick(null!);
        toggles[2].OnPointerClick(null!);
        Assert.Equal(["1True", "1False", "2True"], heard);
        group.MayBeEmpty = true;
        toggles[2].OnPointerClick(null!);
        Assert.False(toggles[2].IsOn);
    }

    [Fact]
    public void A_slider_follows_the_finger_and_keeps_its_limits()
    {
        _ui.Show(new UiNode
        {
            new UiHitArea(),
            new UiNode().Fill().Out(out var fill),
            new UiNode().Size(50, 50).Out(out var knob),
            new UiSlider { Min = 10, Max = 20, WholeNumbers = true, Fill = fill.Rect(), Handle = knob.Rect() }.Out(out var slider),
        }.Size(200, 40).Anchor(At.LowerLeft));
        var input = _ui.World.Use<InputService>();
        input.Press(0, new Vector2(61, 20));
        _ui.Frame();
        Assert.Equal(new Vector3(13, 60, 60), new Vector3(slider.Value, fill.Rect().Width, knob.Transform.LocalPosition.X), (a, b) => (a - b).Length() < 0.01f);
        input.Move(0, new Vector2(900, 20));
        _ui.Frame();
        Assert.Equal(20, slider.Value);
        slider.Max = 15;
        Assert.Equal((15f, 1f), (slider.Value, slider.Share));
        slider.Max = 10;
        Assert.Equal((10f, 1f), (slider.Value, slider.Share));
    }

    [Fact]
    public void A_drop_down_offers_its_texts_over_everything_else()
    {
        _ui.Show(new UiNode
        {
            new UiHitArea(),
            new UiText().Out(out var label),
            new UiNode
            {
                new UiColumn(),
                new UiNode { new UiText(), new UiButton().Out(out var item) }.Size(200, 50),
            }.Size(200, 300).Anchor(At.LowerLeft, At.UpperLeft).Out(out SceneObject list),
            new UiDropdown { Options = ["English", "Deutsch", "Suomi"], Label = label, List = list, Item = item }.Out(out var dropdown),
        }.Size(200, 50).Anchor(At.LowerLeft, 0, 1000));
        Assert.Equal("English", label.Text);

        Click(100, 1025);
        Assert.Equal(_ui.Canvas.Owner, list.Parent);
        Click(100, 925);
        Assert.Equal(("Deutsch", 1, false), (label.Text, dropdown.Value, list.Active));
        Click(100, 1025);
        Click(900, 25);
        Assert.Equal((1, false, 1), (dropdown.Value, dropdown.IsOpen, list.Transform.ChildCount));

        // Arrows and Enter choose from it, and nobody else hears them.
        dropdown.Open();
        var input = _ui.World.Use<InputService>();
        foreach (var key in (Key[])[Key.Down, Key.Down, Key.Enter])
        {
            input.KeyDown(key);
            _ui.Frame();
            Assert.False(input.WentDown(key));
            input.KeyUp(key);
        }

        Assert.Equal(("Suomi", false), (label.Text, dropdown.IsOpen));

        // Escape closes the list and nothing behind it.
        dropdown.Open();
        input.KeyDown(Key.Escape);
        _ui.Frame();
        Assert.Equal((false, false), (dropdown.IsOpen, input.WentDown(Key.Escape)));
        input.KeyUp(Key.Escape);
        input.KeyDown(Key.Escape);
        _ui.Frame();
        Assert.True(input.WentDown(Key.Escape));
    }

    [Fact]
    public void The_list_of_a_drop_down_stays_as_wide_as_its_parent()
    {
        _ui.Show(new UiNode
        {
            new UiNode { new UiNode { new UiButton().Out(out var item) } }.Span(At.LowerLeft, At.LowerRight, top: 0, bottom: -300).Out(out var list),
            new UiDropdown { Options = ["English"], List = list, Item = item }.Out(out var dropdown),
        }.Size(200, 50));
        dropdown.Open();
        Assert.Equal(new Vector2(200, 300), list.Rect().Size);
        dropdown.Close();
        Assert.Equal(new Vector2(200, 300), list.Rect().Size);
    }

    private void Click(float x, float y)
    {
        var input = _ui.World.Use<InputService>();
        input.Press(0, new Vector2(x, y));
        _ui.Frame();
        input.Release(0, new Vector2(x, y));
        _ui.Frame();
    }

    private sealed class Counter : SceneComponent
    {
        public int Counted { get; private set; }
        public void Count() => Counted++;
    }

    private sealed class Look : SceneComponent, IControlLook
    {
        public ControlState? State { get; private set; }
        public void Show(ControlState state, bool atOnce) => State = state;
    }
}
