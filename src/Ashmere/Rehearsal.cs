namespace Ashmere;

using System.Collections;
using Ashmere.Map.Data;
using Ashmere.Map.Features;
using Ashmere.Model;
using Ashmere.States;
using Korvane.Engine;
using Korvane.Engine.Host;
using Korvane.Sdk.ModelFramework;

/// <summary>
/// Runs the game for a script: with a clock of its own, as fast as the machine can, and drawing only the pictures that are
/// asked for.
/// </summary>
internal sealed class Rehearsal
{
    private const float Step = 1 / 30f;
    private readonly World _world;
    private readonly GameWindow _window;
    private readonly bool _isWholeGame;
    private readonly ScriptClock _clock;
    private MapFeatureService? _map;
    private bool _over;

    /// <param name="isWholeGame">False for a developers' scene, which must not start the game by asking for it.</param>
    public Rehearsal(World world, GameWindow window, DateTimeOffset start, bool isWholeGame)
    {
        (_world, _window, _clock, _isWholeGame) = (world, window, new ScriptClock(world.Clock), isWholeGame);
        _clock.Set(start);
        DeviceClock.Source = _clock;
        window.Shows = false;
        world.Every(FramePhase.EndOfFrame, KeepPace);
    }

    /// <summary>While files are read, or streets and their missions are made, the game must not run ahead of the machine.</summary>
    private bool Waits =>
        !_isWholeGame || BuildsStreets || GrownPlayer.Session is not { IsLoaded: true } || StateManager.Instance.CurrentState is LoadingState
            || RegionProvider.LoadingRequests > 0 || Ffmpeg.Busy;

    private bool BuildsStreets => (_map = _map.Alive() ?? _world.Find<MapFeatureService>()) is { AtWork: true, Busy: true };

    /// <summary>What the device's clock says.</summary>
    public DateTimeOffset Time => _clock.GetUtcNow();

    public void TurnClock(DateTimeOffset time) => _clock.Set(time);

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
