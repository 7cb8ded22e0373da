namespace Ashmere;

using System.Collections;
using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Ashmere.Client.Services;
using Ashmere.Combat;
using Ashmere.Content.Screens;
using Ashmere.Map;
using Ashmere.States;
using Ashmere.Test;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Popup;

/// <summary>
/// Plays the game from a text file, one step a line: what a player would see is waited for, and used with a finger.
/// The steps are listed in docs/testing.md.
/// </summary>
internal sealed partial class ScriptPlayer(World world, Rehearsal rehearsal, ConsoleReport report, Func<string, IEnumerator> savePicture, Func<double, IEnumerator> measure)
{
    /// <summary>Seconds by the game's clock and by that of the wall: either may run ahead.</summary>
    private const double Patience = 30;

    private const double LookSeconds = 0.03;

    /// <summary>Its words are those of the player's language.</summary>
    private const string OpenChest = UIElements.RewardPopup.Action.OpenRewards;

    /// <summary>A fight has some three hundred.</summary>
    private const int MostRemains = 1000;

    private readonly InputService _input = world.Use<InputService>();
    private readonly Dictionary<int, Finger> _fingers = [];

    private readonly HeardMilestones _heard = new();

    private int _line, _rounds, _roundsBegin;

    /// <summary>Which step failed, and why.</summary>
    public string? Problem { get; private set; }

    /// <param name="first">The number of the first line to play.</param>
    public IEnumerator Play(string file, int first)
    {
        string[] lines;
        try
        {
            lines = File.ReadAllLines(file);
        }
        catch (IOException error)
        {
            Problem = error.Message;
            yield break;
        }

        // In the place of the service that hears the most.
        ExternalAnalytics.Current.Services[MeasuringServices.Leanplum] = _heard;
        var begin = Stopwatch.GetTimestamp();
        for (var i = first - 1; Problem == null; i++)
        {
            if (i >= lines.Length && _rounds-- > 1)
                i = _roundsBegin;
            if (i >= lines.Length)
                break;
            _line = i + 1;
            var line = lines[i].Trim();
            if (line.Length == 0 || line[0] == '#')
                continue;
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{world.Clock.RealTime,7:0.0} {Stopwatch.GetElapsedTime(begin).TotalSeconds,5:0} s  {line}"));
            string[] words = [.. Words().Matches(line).Select(m => m.Value.Trim('"'))];
            if (Do(words) is { } step)
                yield return step;
            if (Problem != null)
                Problem = $"{file}:{i + 1}: {line}: {Problem}. What the screen says: {string.Join(" | ", ReadScreen())}";
        }
    }

    /// <summary>Null when nothing that has ended is still held, but for the last fight, which screens may remember until the next.</summary>
    private static string? FindRemains()
    {
        GC.Collect();
        var census = Census.Take();
        Console.WriteLine($"Ended and still held: {census.Remains} objects. Memory: {GC.GetTotalMemory(true) >> 20} MB.");
        return census.Strays.Count > 0 ? string.Join("; ", census.Strays)
            : census.Remains > MostRemains ? $"{census.Remains} objects are held after their end" : null;
    }

    [GeneratedRegex("""
        "[^"]*"|\S+
        """)]
    private static partial Regex Words();

    /// <summary>Null when nothing needs to be waited for.</summary>
    private IEnumerator? Do(string[] words)
    {
        switch (words)
        {
            case [FirstHour.Step or FirstHour.TownsStep or FirstHour.WarningStep] or ["later", FirstHour.Step] or [OtherBuilds.Step, _]:
                return null;
            case ["player", var level] when int.TryParse(level, out var wanted):
                return WhenPlaying(GrownPlayer.Grow(wanted));
            case ["taught", .. var lessons]:
                return WhenPlaying(GrownPlayer.Teach(lessons));
            case ["own", var item, var amount, var level] when GrownPlayer.Give(
                item, int.Parse(amount, CultureInfo.InvariantCulture), int.Parse(level, CultureInfo.InvariantCulture)):
                return null;
            case ["quests", .. var ids] when GrownPlayer.Ask(ids):
                return null;
            case ["evening", var amount] when GrownPlayer.Play(int.Parse(amount, CultureInfo.InvariantCulture)):
                return null;
            case ["time", var time] when TimeSpan.TryParse(time.TrimStart('+'), CultureInfo.InvariantCulture, out var later) && time[0] == '+':
                rehearsal.TurnClock(rehearsal.Time + later);
                return null;
            case ["time", var day, var hour] when DateTimeOffset.TryParse($"{day} {hour}", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var moment):
                rehearsal.TurnClock(moment);
                return null;
            case ["place", "refused" or "lost" or "found"]:
                (world.Use<DesktopPlace>().Refused, world.Use<DesktopPlace>().Lost) = (words[1] == "refused", words[1] == "lost");
                return null;
            case ["place", var place] when world.Use<DesktopPlace>().Choose(place):
                return null;
            case ["ride", var kmPerHour, var seconds] when Number(kmPerHour, out var speed) && Number(seconds, out var ride):
                return Ride(speed / 3.6f, ride);
            case ["floor"]:
                EditorARController.Install(world);
                return null;
            case ["line", "cut" or "whole"]:
                world.Use<OfflineLine>().IsCut = words[1] == "cut";
                return null;
            case ["error", var said]:
                return Until(() => report.Forgive(said), $"no error said '{said}'");
            case ["heard", .. var names]:
                Problem = _heard.Names.SequenceEqual(names) ? null : $"outside services heard {string.Join(' ', _heard.Names)}";
                return null;
            case ["rounds", var count] when int.TryParse(count, out var rounds):
                (_rounds, _roundsBegin) = (rounds, _line);
                return null;
            case ["tidy"]:
                Problem = FindRemains();
                return null;
            case ["kill"] when report.Errors.Count > 0:
                Problem = "there were errors before";
                return null;
            case ["kill"]:
                return CutPower();
            case ["open", var name] when SceneDesign.All.OfType<PopupDesign>().FirstOrDefault(d => d.Name == name) is { } design:
                design.OpenPreview();
                return UntilScreen(name);
            case ["all", "played"]:
                return PlayAll();
            case ["go", "to", var kind] when Enum.TryParse(kind, out MapMarkerType wanted):
                return GoToMarker(wanted);
            case ["tap", "marker", var kind] when Enum.TryParse(kind, out MapMarkerType wanted):
                return TapMarker(wanted);
            case ["fight", .. var wishes]:
                return OpenFight(wishes);
            case ["win", "fight"]:
                return InFight(ScriptFight.Win);
            case ["lose", "fight"]:
                return InFight(ScriptFight.Lose);
            case ["take", "reward"]:
                return TakeReward();
            case ["take", "rewards"]:
                return TakeRewards();
            case ["read", var text]:
                return Read(text);
            case ["learn"]:
                return Learn(null);
            case ["learn", "keys" or "kill" or "tabs" or "close" or "ground" or "twice" or "Escape"]:
                return Learn(words[1]);
            case ["learn", "chance", var seed] when int.TryParse(seed, out var luck):
                return Learn(null, new Random(luck * 1000 + _line + _rounds));
            case ["wait", "screen", var name]:
                return UntilScreenAndLevels(name);
            case ["wait", "no", "screen", var name]:
                // To look for a screen takes longer than to look at it.
                SceneComponent? seen = null;
                return Until(() => seen is not { AtWork: true } && (seen = FindScreen(name)) == null, $"the screen {name} did not go");
            case ["wait", "text", var text]:
                return Until(() => FindText(text) != null, $"the text '{text}' did not come");
            case ["pause", var seconds] when Number(seconds, out var pause):
                return Pause(pause);
            case ["tap", var x, var y] when Number(x, out var left) && Number(y, out var up):
                return Drag(new Vector2(left, up), new Vector2(left, up), PressSeconds);
            case ["tap", "highlight"]:
                return TapHighlight();
            case ["tap", var target]:
                return Tap(target);
            case ["drag", var x, var y, var toX, var toY, var seconds]
                when Number(x, out var left) && Number(y, out var up) && Number(toX, out var right) && Number(toY, out var top) && Number(seconds, out var time):
                return Drag(new Vector2(left, up), new Vector2(right, top), time);
            case ["finger", var which, var x, var y, var seconds]
                when int.TryParse(which, out var finger) && Number(x, out var right) && Number(y, out var up) && Number(seconds, out var time):
                Lead(finger, ToScreen(new Vector2(right, up)), time);
                return Pause(0);
            case ["lift", var which] when int.TryParse(which, out var finger) && _fingers.Remove(finger, out var lifted):
                lifted.Way?.Stop();
                _input.Release(finger, lifted.At);
                _input.Leave(finger);
                return Pause(0);
            case ["hold", var names, var seconds] when ReadKeys(names) is { } keys && Number(seconds, out var held):
                return Hold(keys, held);
            case ["type", var text]:
                _input.Type(text);
                return Pause(0.1f);
            case ["wheel", var turns] when Number(turns, out var wheel):
                _input.TurnWheel(world.Use<Korvane.Engine.Screen>().Size / 2, wheel);
                return Pause(0.1f);
            case ["measure", var seconds] when Number(seconds, out var watched):
                return rehearsal.Show(measure(watched));
            case ["shot", var file]:
                return rehearsal.Show(savePicture(file));
            // Those that found no player, or not yet his quests.
            case ["own" or "quests" or "evening", ..] when StateManager.Instance.CurrentState is not MapViewState:
                Problem = "not yet: this step has to wait for the map, as with 'wait screen MapHUD'";
                return Pause(0);
            default:
                Problem = "this step is not known; see docs/testing.md";
                return Pause(0);
        }
    }

    /// <summary>The disk has its own pace, so what the player had saved by now is on it first.</summary>
    private IEnumerator CutPower()
    {
        while (GrownPlayer.Session is { Pipeline: { } pipeline } && ClientCommandPipeline.FindHost(pipeline)?.IsSaving == true)
            yield return null;
        PowerCut.Restart(LaunchOptions.Continue(_line + 1, rehearsal.Time));
        Problem = "this system can't start the game again";
    }

    /// <summary>The developers' build asks first how to begin, and waits for the answer.</summary>
    private IEnumerator WhenPlaying(IEnumerator change)
    {
        yield return Until(() => GrownPlayer.IsPlaying, "there is no player yet");
        if (Problem == null)
            yield return change;
    }

    private static bool Number(string text, out float value) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);

    /// <summary>A level that rises on the way is celebrated in passing: when it does so is a matter of luck.</summary>
    private IEnumerator UntilScreenAndLevels(string name)
    {
        var reached = false;
        while (Problem == null && !reached)
        {
            yield return Until(
                () => (reached = IsReached(name)) || (name != nameof(PlayerLevelUpPopup) && PopupManager.Instance.IsOpen<PlayerLevelUpPopup>()),
                () => WhyNot(name));
            if (Problem != null || reached)
                continue;
            yield return Tap("GoOn");
            // There may be more than one chest.
            while (Problem == null && PopupManager.Instance.IsOpen<PlayerLevelUpPopup>())
            {
                yield return Until(
                    () => PopupManager.Instance.IsOpen<RewardPopup>() || !PopupManager.Instance.IsOpen<PlayerLevelUpPopup>(), "the new level's screen did not go");
                if (Problem == null && PopupManager.Instance.IsOpen<RewardPopup>())
                    yield return TakeReward();
            }
        }
    }

    /// <summary>A new player who hasn't accepted the terms never gets there.</summary>
    private IEnumerator OpenFight(string[] wishes)
    {
        yield return Until(() => StateManager.Instance.CurrentState is MapViewState, "the map did not come");
        if (Problem == null)
            yield return ScriptFight.Open(wishes);
    }

    private IEnumerator InFight(Func<World, IEnumerator> play)
    {
        yield return Until(() => StateManager.Instance.CurrentState is ShootingState && world.Find<CombatController>() != null, "no fight began");
        if (Problem == null)
            yield return play(world);
    }

    private IEnumerator UntilScreen(string name) => Until(() => IsReached(name), () => WhyNot(name));

    private bool IsReached(string name) => FindScreen(name) is { } screen && TakesFingers(screen);

    private string WhyNot(string name) =>
        FindScreen(name) == null ? $"the screen {name} did not come"
            : $"{_input.Under(world.Use<Korvane.Engine.Screen>().Size / 2)?.GetAbove<PopupBase>()?.GetType().Name ?? "something"} lies over the screen {name}";

    private IEnumerator Until(Func<bool> condition, string otherwise) => Until(condition, () => otherwise);

    private IEnumerator Until(Func<bool> condition, Func<string> otherwise)
    {
        var end = world.Clock.RealTime + Patience;
        var start = Stopwatch.GetTimestamp();
        while (!condition())
        {
            if (world.Clock.RealTime > end && Stopwatch.GetElapsedTime(start).TotalSeconds > Patience)
            {
                Problem = otherwise();
                yield break;
            }

            yield return null;
        }
    }

    private static IEnumerator Pause(float seconds)
    {
        yield return Wait.RealSeconds(seconds);
    }

    /// <summary>Taps on the control with this name, or on the one that bears this text.</summary>
    private IEnumerator Tap(string target)
    {
        UiControl? control = null;
        Vector2 last = default;
        double since = 0;
        // Two steps are two clicks, however fast they follow each other.
        yield return Until(
            () => (control = FindControl(target)) != null && TakesFingers(control) && StandsStill(control) && !_input.IsSecondClick(Middle(control)),
            () => control == null ? $"there is nothing to tap called '{target}'" : $"no finger reaches '{target}'");
        if (Problem == null)
            yield return Press(Middle(control!), Middle(control!), PressSeconds);

        // Nobody aims at what still flies past. While streets are built, frames are too short to see it move.
        bool StandsStill(UiControl what)
        {
            var place = Middle(what);
            if (Vector2.DistanceSquared(place, last) >= 4)
                (last, since) = (place, world.Clock.RealTime);
            return world.Clock.RealTime - since >= LookSeconds;
        }
    }

    /// <summary>Whether a finger reaches the control, or any control of a screen that has some. A curtain may lie over them.</summary>
    private bool TakesFingers(SceneComponent what)
    {
        var controls = what is UiControl own ? [own] : what.Owner.GetAllBelow<UiControl>().FindAll(c => c is { AtWork: true, Answers: true });
        return controls.Count == 0 || controls.Exists(c => IsOnScreen(Middle(c)) && IsBelow(_input.Under(Middle(c)), c.Owner));
    }

    private bool IsOnScreen(Vector2 pixel)
    {
        var size = world.Use<Korvane.Engine.Screen>().Size;
        return pixel.X >= 0 && pixel.Y >= 0 && pixel.X < size.X && pixel.Y < size.Y;
    }

    private static bool IsBelow(SceneObject? at, SceneObject top)
    {
        while (at != null && at != top)
            at = at.Parent;
        return at != null;
    }

    private static Vector2 Middle(UiComponent control)
    {
        var rect = control.Rect;
        return control.Owner.GetAbove<Canvas>()!.WorldToScreen(rect.ToWorld(new Vector3(rect.Corner + rect.Size / 2, 0)));
    }

    private IEnumerator Drag(Vector2 from, Vector2 to, double seconds) => Press(ToScreen(from), ToScreen(to), seconds);

    /// <summary>From a point of the canvas, 1080 × 1920 from the lower left, wherever the window has it.</summary>
    private Vector2 ToScreen(Vector2 point)
    {
        var screen = world.Use<Korvane.Engine.Screen>().Size;
        var scale = MathF.Min(screen.X / Canvas.ReferenceSize.X, screen.Y / Canvas.ReferenceSize.Y);
        return (screen - Canvas.ReferenceSize * scale) / 2 + point * scale;
    }

    private IEnumerator Press(Vector2 from, Vector2 to, double seconds)
    {
        _input.Move(0, from);
        yield return null;
        _input.Press(0, from);
        var start = world.Clock.RealTime;
        for (double passed = 0; passed < seconds; passed = world.Clock.RealTime - start)
        {
            yield return null;
            _input.Move(0, Vector2.Lerp(from, to, (float)Math.Min(passed / seconds, 1)));
        }

        if (_whims != null)
            yield return Linger(_whims, from);
        _input.Release(0, to);
        yield return null;
    }

    /// <summary>Puts a finger down, or leads one that is down there while the script goes on: so several move at once.</summary>
    private void Lead(int number, Vector2 to, double seconds)
    {
        if (!_fingers.TryGetValue(number, out var finger))
        {
            _fingers.Add(number, finger = new Finger { At = to });
            _input.Press(number, to);
        }

        finger.Way?.Stop();
        finger.Way = world.Routines.Start(null, Walk());

        IEnumerator Walk()
        {
            var from = finger.At;
            var start = world.Clock.RealTime;
            while (finger.At != to)
            {
                yield return null;
                var passed = world.Clock.RealTime - start;
                finger.At = passed < seconds ? Vector2.Lerp(from, to, (float)(passed / seconds)) : to;
                _input.Move(number, finger.At);
            }
        }
    }

    /// <summary>Such as "W" or "Shift+W"; null when one of them is no key.</summary>
    private static Key[]? ReadKeys(string names)
    {
        Key[] keys = [.. names.Split('+').Select(name => Enum.TryParse(name, ignoreCase: true, out Key key) ? key : Key.None)];
        return keys.Contains(Key.None) ? null : keys;
    }

    private IEnumerator Hold(Key[] keys, float seconds)
    {
        Array.ForEach(keys, _input.KeyDown);
        yield return Wait.RealSeconds(seconds);
        Array.ForEach(keys, _input.KeyUp);
    }

    private IEnumerator Ride(float speed, float seconds)
    {
        var place = world.Use<DesktopPlace>();
        place.RidingSpeed = speed;
        yield return Wait.RealSeconds(seconds);
        place.RidingSpeed = 0;
    }

    private SceneComponent? FindScreen(string type) => Find<SceneComponent>(c => c.GetType().Name == type);

    private UiText? FindText(string text) => Find<UiText>(t => t.Text.Contains(text, StringComparison.Ordinal));

    private IEnumerable<string> ReadScreen() =>
        world.Survivors.Roots.SelectMany(root => root.GetAllBelow<UiText>()).Where(text => text.AtWork && text.Text != "").Select(text => text.Text);

    /// <summary>Of several with one name, that which can be tapped.</summary>
    private UiControl? FindControl(string target) =>
        Find<UiControl>(c => c.Owner.Name == target && c.Answers && TakesFingers(c))
        ?? Find<UiControl>(c => c.Owner.Name == target && c.Answers)
        ?? Find<UiControl>(c => c.Answers && c.Owner.Get<UIElement>()?.ElementId == target)
        ?? Find<UiControl>(c => c.Answers && c.Owner.GetAllBelow<UiText>().Exists(t => t.Text == target));

    /// <summary>What was opened last lies on top. Some steps look in every frame, so that takes hardly any memory.</summary>
    private T? Find<T>(Predicate<T> fits) where T : SceneComponent =>
        FindLast(world.Survivors.Roots, fits) ?? world.Scenes.Reverse().Select(scene => FindLast(scene.Roots, fits)).FirstOrDefault(found => found != null);

    private static T? FindLast<T>(IReadOnlyList<SceneObject> roots, Predicate<T> fits) where T : SceneComponent
    {
        for (var i = roots.Count - 1; i >= 0; i--)
        {
            if (FindLast(roots[i], fits) is { } found)
                return found;
        }

        return null;
    }

    private static T? FindLast<T>(SceneObject top, Predicate<T> fits) where T : SceneComponent
    {
        if (!top.ActiveInHierarchy)
            return null;
        for (var i = top.Transform.ChildCount - 1; i >= 0; i--)
        {
            if (FindLast(top.Transform.Children[i].Owner, fits) is { } found)
                return found;
        }

        for (var i = top.Components.Count - 1; i >= 0; i--)
        {
            if (top.Components[i] is T { AtWork: true } found && fits(found))
                return found;
        }

        return null;
    }

    private sealed class Finger
    {
        public Vector2 At { get; set; }
        public FrameRoutine? Way { get; set; }
    }
}
