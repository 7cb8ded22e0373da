namespace Ashmere.Tests;

using Ashmere.Combat;
using Ashmere.StoryEngine;

/// <summary>The very first fight, which a lesson leads through.</summary>
public sealed class FirstFightTests : IDisposable
{
    private readonly GameRun _game = new(change: GameRun.AsShipped);

    private (bool Rests, bool ShowsHand) State => (_game.World.Find<CombatController>()!.IsPaused(), StoryManager.Instance.Highlight!.IsShown);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Whoever_begins_has_every_lesson_ahead_of_him()
    {
        Begin();
        Assert.Equal([Checkpoint.TutorialIntroStarted], GameRun.States.GlobalState!.Player!.Checkpoints.Checkpoints.Keys);
    }

    [Fact]
    public void Whoever_minimises_the_window_finds_the_fight_going_on_or_a_pause_that_keys_end_and_begin()
    {
        DeviceClock.Source = new ScriptClock(_game.World.Clock);
        Begin();
        Minimise();
        Assert.Equal((false, false), State);

        _game.Until(() => State.ShowsHand);
        Minimise();
        Assert.Equal((true, false), State);
        Press(Key.Enter);
        Assert.Equal((false, true), State);
        Press(Key.Escape);
        Assert.Equal((true, false), State);
        Press(Key.Escape);
        Assert.Equal((false, true), State);
        Assert.Empty(_game.Problems);
    }

    private void Press(Key key)
    {
        _game.World.Use<InputService>().KeyDown(key);
        _game.Run(0.1f);
        _game.World.Use<InputService>().KeyUp(key);
        _game.Run(0.5f);
    }

    private void Begin()
    {
        _game.Popup<AcceptTermsPopup>();
        _game.Tap("Accept");
        _game.Popup<CombatHUD>(seconds: 60);
    }

    /// <summary>Which also takes the window's focus, and gives it back first.</summary>
    private void Minimise()
    {
        _game.World.SetFocused(false);
        _game.World.SetPaused(true);
        _game.Run(1);
        _game.World.SetFocused(true);
        _game.World.SetPaused(false);
        _game.Run(1);
    }
}
