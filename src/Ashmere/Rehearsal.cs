using System.Collections;
using Ashmere.Map.Features;
using Ashmere.Model;
using Ashmere.States;
using Korvane.Engine;
using Korvane.Engine.Host;
using Korvane.Sdk.ModelFramework;

namespace Ashmere;

/// <summary>
/// Runs the game for a script: with a clock of its own, as fast as the machine can, and drawing only the pictures that are
/// asked for.
/// </summary>
internal sealed class Rehearsal : TimeProvider
{
    private const float Step = 1 / 30f;
    private readonly World _world;
    private readonly GameWindow _window;
    private MapFeatureService? _map;
    private DateTimeOffset _start;
    private bool _over;

    public Rehearsal(World world, GameWindow window, DateTimeOffset start)
    {
        (_world, _window, _start) = (world, window, start);
        DeviceClock.Source = this;
        window.Shows = false;
        world.Every(FramePhase.EndOfFrame, KeepPace);
    }

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    /// <summary>While files are read or streets are built, the game must not run ahead of the machine.</summary>
    private bool Waits => BuildsStreets || GrownPlayer.Session is not { IsLoaded: true } || StateManager.Instance.CurrentState is LoadingState;

    private bool BuildsStreets => (_map = _map.Alive() ?? _world.Find<MapFeatureService>()) is { Busy: true };

    public override DateTimeOffset GetUtcNow() => _start.AddSeconds(_world.Clock.RealTime);

    public override long GetTimestamp() => (long)(_world.Clock.RealTime * TimeSpan.TicksPerSecond);

    /// <summary>Sets the device's clock while the session goes on.</summary>
    public void TurnClock(DateTimeOffset time)
    {
        _start = time.AddSeconds(-_world.Clock.RealTime);
        if (GrownPlayer.Session is not { IsLoaded: true } session)
            return;

        // Otherwise it would seem that nobody had spoken since then, and the session would end.
        session.Pipeline.NotifyNetworkActivity(this, EventArgs.Empty);
        session.Pipeline.ExecuteCommand(new SetDebugTimeCommand(session.Player!));
    }

    /// <summary>Draws the next frames, once all streets on them are there, for as long as somebody looks.</summary>
    public IEnumerator Show(IEnumerator look)
    {
        while (BuildsStreets)
            yield return null;
        _window.Shows = true;
        yield return look;
        _window.Shows = false;
    }

    /// <summary>From now on the game runs as for a player.</summary>
    public void End()
    {
        _over = _window.Shows = true;
        _window.FixedStep = 0;
    }

    private void KeepPace()
    {
        if (!_over)
            _window.FixedStep = Waits ? 0 : Step;
    }
}
