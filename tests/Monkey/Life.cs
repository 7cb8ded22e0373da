namespace Monkeys;

using System.Collections;
using System.Globalization;
using Ashmere;
using Ashmere.Combat;
using Ashmere.Map;
using Ashmere.States;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Popup;

/// <summary>One run of the whole game without a window. It writes each fault into a line, and now and then what the player has saved.</summary>
internal sealed class Life
{
    /// <summary>Begins a line that tells the second, the player's progress, which only grows, and where he is.</summary>
    public const string Mark = "saved";

    private const float FrameSeconds = 1 / 30f;
    private const int Remembered = 16, MostEscapes = 12, SecondsToLeave = 150, LongestFight = 90;

    private readonly int _level;
    private readonly Random _chance;
    private readonly World _world = new();
    private readonly Hands _hands;
    private readonly Queue<string> _last = [];
    private MapMarkerManager? _markers;
    private string _lastPlace = "";
    private double _played, _fightEnd;

    public Life(string folder, int level, int seed)
    {
        (_level, _chance) = (level, new Random(seed));
        _hands = new Hands(_world, _chance, Note, Wait);
        _world.Log.Written += (text, trace, kind) =>
        {
            if (kind >= LogKind.Error)
                Tell($"{text} {trace}".ReplaceLineEndings(" "));
        };
        var folders = _world.Use<Folders>();
        (folders.Persistent, folders.Temporary, folders.Packaged) = (folder, Path.Combine(folder, "cache"), Path.Combine(AppContext.BaseDirectory, "StreamingAssets"));
        Directory.CreateDirectory(folders.Temporary);
        _world.Use<Screen>().Size = new(720, 1280);
        var clock = new ScriptClock(_world.Clock);
        // Each life begins later than the one before.
        clock.Set(new DateTimeOffset(2026, 12, 22, 12, 0, 0, TimeSpan.Zero).AddHours(seed % 1000));
        DeviceClock.Source = clock;
        var isNew = !File.Exists(Path.Combine(folder, "Model.txt"));
        AshmereGame.Start(_world);
        BuildConfigurationManager.Instance.Load();
        // Who has come further knows how the game begins. Chance seldom leads from the map to a fight, so every other life
        // begins in one, without the lessons that would keep the player on the map.
        var isFight = level > 1 && _chance.Next(2) == 0;
        FirstHour.Choose(isPlayed: level == 1, isFollowed: !isFight);
        if (level > 1)
            _world.Routines.Start(null, Begin(isNew, isFight));
    }

    private static StateBase? State => StateManager.Instance.CurrentState;

    private static PopupBase? Popup => PopupManager.Instance.FindTopmostPopup();

    private static bool IsFight => State is ShootingState;

    private bool LoadsMissions => State is MapViewState && (_markers = _markers.Alive() ?? _world.Find<MapMarkerManager>())?.IsUpdatingRegions() == true;

    private static string Place => $"{State?.GetType().Name} {Popup?.GetType().Name}".TrimEnd();

    public void Live(double seconds)
    {
        double nextSave = 5, nextWay = _chance.Next(20, 50);
        while (_played < seconds)
        {
            _hands.DoSomething();
            Wait(_chance.Next(5) == 0 ? 1.5 : 0.2);
            if (_played > nextSave && GrownPlayer.Session?.Player is { Info: not null } player)
            {
                nextSave = _played + 5;
                _world.SetFocused(false);
                Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{Mark} {_played:0} {player.RunningRefId} {Place}"));
                _world.SetFocused(true);
            }

            EndFight();
            if (_played < nextWay)
                continue;
            Leave();
            nextWay = _played + _chance.Next(20, 50);
        }
    }

    private IEnumerator Begin(bool isNew, bool isFight)
    {
        if (isNew)
            yield return GrownPlayer.Grow(_level);
        if (isFight)
            yield return ScriptFight.Open([_chance.Next(3) == 0 ? "Bait" : "Encounter", "Pistol"]);
    }

    /// <summary>Nobody wins by chance, and there is more to see than fights.</summary>
    private void EndFight()
    {
        if (!IsFight)
            _fightEnd = _played + _chance.Next(LongestFight);
        if (_played < _fightEnd)
            return;
        // Who looked elsewhere finds it paused.
        _world.Find<CombatController>()?.Pause(false, ignoreTimeScaleChange: false, showPopupWhenPaused: false);
        var fight = _world.Routines.Start(null, ScriptFight.Win(_world));
        for (var end = _played + 2 * SecondsToLeave; !fight.Done && _played < end;)
            Wait(1);
        if (!fight.Done)
            Tell("The fight doesn't end.");
        fight.Stop();
        _fightEnd = _played + LongestFight;
    }

    /// <summary>Every screen can be left: by Escape, or by what stands on it.</summary>
    private void Leave()
    {
        for (var escapes = 0; escapes < MostEscapes && !IsFree(); escapes++)
        {
            _hands.Press(Key.Escape);
            Wait(1);
        }

        (var state, var popup) = (State, Popup);
        for (var end = _played + SecondsToLeave; !IsFree() && State == state && Popup == popup;)
        {
            if (_played > end)
            {
                Tell("There is no way out.");
                _hands.Resize(new(720, 1280));
                return;
            }

            _hands.TapControl();
            Wait(0.5);
        }

        static bool IsFree() => IsFight || (State is MapViewState && Popup == null);
    }

    private void Wait(double seconds)
    {
        for (; seconds > 0; seconds -= FrameSeconds)
        {
            _world.Frame(FrameSeconds);
            _played += FrameSeconds;
            // Files answer in their own time.
            if (State is null or LoadingState || LoadsMissions || (State is EndCombatState && Popup == null))
                Thread.Sleep(LoadsMissions ? 10 : 1);
        }
    }

    private void Note(string move)
    {
        var place = Place;
        _last.Enqueue(place == _lastPlace ? move : $"in {place} {move}");
        _lastPlace = place;
        if (_last.Count > Remembered)
            _last.Dequeue();
    }

    private void Tell(string fault) =>
        Console.WriteLine($"{_played:0} s, {Place} {GrownPlayer.Session?.Player?.StoryProgress.ChapterId}, level {_level}: {fault} | {string.Join("; ", _last)}");
}
