/*
 * Checks the bindings that report a player's input to the view model and those that animate
 * numbers and bars. BoundScreen is the view model here: Bind places a binding beside its control
 * and gives it a value, Frames lets time pass in steps of 0.02 seconds, and Events collects what
 * the bindings report.
 */
namespace Ashmere.Client.Tests.Ui.Bindings;

using Ashmere.UX;
using Ashmere.UX.MVI;

public sealed class ActionBindingTests
{
    private readonly BoundScreen _screen = new();

    [Fact]
    public void A_click_tells_what_the_button_stands_for_once()
    {
        var designed = 0;
        var button = new UiButton();
        button.Clicked.SetByScene.Add(() => designed++);
        _screen.Bind(new MviButton { Action = "Take" }, null, button);
        // A binding with no button beside it must neither fail nor report a click.
        _screen.Bind(new MviButton(), null);
        button.Click();
        // The item that comes with the click is the view model itself, and the listener set by the
        // scene still runs beside the binding.
        Assert.Equal(("Take", _screen), Assert.Single(_screen.Events));
        Assert.Equal(1, designed);
    }

    [Fact]
    public void What_a_player_changes_shows_in_the_next_frame()
    {
        UiButton button = new();
        UiToggle toggle = new();
        _screen.Bind(new MviButton(), false, button);
        _screen.Bind(new MviToggle(), false, toggle);
        // This frame clears the mark left by binding, so that IsDirty below can only come from the
        // use of the control.
        _screen.World.Frame(0.02f);
        foreach (var use in (ReadOnlySpan<Action>)[button.Click, () => toggle.IsOn = true])
        {
            use();
            Assert.True(_screen.IsDirty);
            _screen.World.Frame(0.02f);
            Assert.False(_screen.IsDirty);
        }
    }

    [Fact]
    public void Texts_are_told_at_every_stroke_or_at_the_end()
    {
        TextInput edited = new(), ended = new();
        _screen.Bind(new MviInputFieldEdit { Action = "Edit" }, null, edited);
        _screen.Bind(new MviInputField { Action = "End" }, null, ended);
        edited.Changed.Tell("a");
        ended.Changed.Tell("a");
        ended.Ended.Tell("ab");
        // The first stroke in the second field is missing, because MviInputField waits for Ended.
        Assert.Equal([("Edit", "a"), ("End", "ab")], _screen.Events);
    }

    [Fact]
    public void A_number_is_counted_up_and_reported_once()
    {
        var label = new UiText();
        _screen.Bind(new MviValueAnimator { HideWhenZero = true }, new MviValueAnimator.AnimationValues { Id = "Xp", EndValue = 100 }, label);
        _screen.Frames(0.48f);
        // The count waits at a hidden 0 for about half a second, is about halfway after 0.78
        // seconds and stands at 100 after 1.18.
        Assert.Equal(("0", false), (label.Text, label.Enabled));
        _screen.Frames(0.3f);
        Assert.InRange(int.Parse(label.Text), 40, 70);
        Assert.Empty(_screen.Events);
        _screen.Frames(0.4f);
        Assert.Equal(("100", true), (label.Text, label.Enabled));
        _screen.Frames(1);
        // The event follows some time after the last number, and once only although the frames go
        // on.
        Assert.Equal(("AnimationCompleted", "Xp"), Assert.Single(_screen.Events));
    }

    [Fact]
    public void A_countdown_goes_on_in_real_seconds_until_nothing_is_left()
    {
        var label = new UiText();
        _screen.Bind(new MviValueAnimator(), new MviValueAnimator.AnimationValues { EndValue = 3, Countdown = true, UseTimeFormat = true }, label);
        _screen.Frames(1.1f);
        // After 1.1 of 3 seconds 1.9 are left, shown as 1 because parts of a second are dropped.
        Assert.Equal("TimeFormat.s|1", label.Text);
        _screen.Frames(3);
        Assert.Equal("TimeFormat.s|0", label.Text);
        Assert.Single(_screen.Events);
    }

    [Fact]
    public void A_progress_waits_only_before_its_first_count()
    {
        var label = new UiText();
        // The first count needs up to 1.1 seconds with its wait, while the next from 37 to 50 is
        // done within 0.3.
        var binding = _screen.Bind(new MviProgressValueAnimator(), Progress(1, 0, 37), label);
        Assert.Equal("0/100", label.Text);
        _screen.Frames(1.1f);
        Assert.Equal("37/100", label.Text);
        binding.BindValue(Progress(2, 37, 50));
        _screen.Frames(0.3f);
        Assert.Equal("50/100", label.Text);
        // The ids were given as whole numbers but arrive as floats; a boxed 1 would not equal 1f.
        Assert.Equal([("AnimationCompleted", 1f), ("AnimationCompleted", 2f)], _screen.Events);

        // There is no way down, also while the game's time stands still.
        binding.BindValue(Progress(3, 50, 20));
        _screen.World.Frame(0);
        Assert.Equal("50/100", label.Text);
        _screen.Frames(0.1f);
        Assert.Equal("20/100", label.Text);

        static MviProgressValueAnimator.AnimationValues Progress(int id, int from, int to) => new() { Id = id, StartValue = from, TargetValue = to, MaxValue = 100 };
    }

    [Fact]
    public void What_was_gained_grows_on_the_bar()
    {
        // The gain needs a shape, since the bar colours it.
        UiNode fill = new(), gain = new() { new UiShape() };
        ProgressBarWithDelta bar = new() { FillRect = fill.Rect(), DeltaRect = gain.Rect() };
        _screen.Bind(new MviAnimatedProgressBarWithDelta(), new MviAnimatedProgressBarWithDelta.AnimationValues { StartValue = 0.2f, EndValue = 0.8f, MaxValue = 1 }, bar);
        _screen.Frames(0.4f);
        Assert.Equal(0.2f, gain.Rect().AnchorMax.X);
        _screen.Frames(1);
        Assert.Equal((0.2f, 0.8f), (fill.Rect().AnchorMax.X, gain.Rect().AnchorMax.X));
        // Now the value falls below the 0.2 shown so far: the fill drops to 0.1 and the other bar
        // still ends at 0.2, so the stretch between them shows the loss in its own colour.
        bar.FinalValue = 0.1f;
        Assert.Equal((0.1f, 0.2f, bar.ColorDeltaBelow), (fill.Rect().AnchorMax.X, gain.Rect().AnchorMax.X, gain.Get<UiShape>()!.Color));
    }
}
