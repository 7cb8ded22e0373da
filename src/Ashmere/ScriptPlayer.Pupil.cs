namespace Ashmere;

using System.Collections;
using System.Numerics;
using Ashmere.Client.Services;
using Ashmere.Combat;
using Ashmere.Content;
using Ashmere.Model.Content;
using Ashmere.States;
using Ashmere.StoryEngine;
using Ashmere.UX;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;

/// <summary>
/// Somebody who does what he is told, and whatever button is the main one where nobody tells him anything. So he gets through
/// every lesson from anywhere, also after he has got up to some mischief.
/// </summary>
internal sealed partial class ScriptPlayer
{
    /// <summary>For which nobody says anything once all is learned, and after which a player would give up: a power cut may cost two fights, which last a minute each.</summary>
    private const double SecondsOfSilence = 8, SecondsToGiveUp = 300;

    /// <summary>Without news, after which even a whimsical player does what he is told.</summary>
    private const double SecondsToBehave = 60;

    /// <summary>Which what was tapped has to answer in.</summary>
    private const double SecondsToAnswer = 2;

    /// <summary>Presses of a main button that leads nowhere, after which a player looks for the way out.</summary>
    private const int MostPresses = 5;

    /// <summary>Pixels between two looks.</summary>
    private const float MostMovement = 20;

    private static readonly Vector2 s_sky = new(540, 1500);

    private FrameRoutine? _fight;
    private (Vector2 Place, double Time) _tapped;
    private (Vector2 Place, int Times) _pressed;
    private Vector2 _aim;
    private bool _clicksTwice;
    private int _keys;

    /// <param name="mischief">Done at each step of a lesson, once: null for none.</param>
    /// <param name="whims">Null for a player without any.</param>
    private IEnumerator Learn(string? mischief, Random? whims = null)
    {
        _clicksTwice = mischief == "twice";
        // A restart must not begin the same mischief anew.
        var notes = Path.Combine(world.Use<Folders>().Persistent, "learned.txt");
        HashSet<string> known = File.Exists(notes) ? [.. File.ReadAllLines(notes)] : [];
        double news = world.Clock.RealTime, silence = news;
        // Wherever his whims have led somebody, the script's next step begins on the map.
        while (Problem == null && (IsLearning() || world.Clock.RealTime - silence < SecondsOfSilence || (whims != null && !IsOnMap())))
        {
            var step = FindStep();
            if (IsLearning())
                silence = world.Clock.RealTime;
            if (step.Length > 0 && known.Add(step))
            {
                File.AppendAllLines(notes, [step]);
                Console.WriteLine($"        learns  {step}");
                news = world.Clock.RealTime;
                if (mischief is not (null or "keys") && !_clicksTwice)
                {
                    yield return Pause(SecondsToRead);
                    yield return Misbehave(mischief);
                }
            }
            else if (world.Clock.RealTime - news > SecondsToGiveUp)
            {
                yield return rehearsal.Show(savePicture(Path.ChangeExtension(notes, "png")));
                Problem = $"nothing leads on from '{step}': {notes} tells how far it went, and a picture beside it where it ended";
                yield break;
            }

            _whims = world.Clock.RealTime - news < SecondsToBehave && world.Clock.RealTime - silence < SecondsOfSilence / 2 ? whims : null;
            var move = mischief == "keys" ? ObeyWithKeys() : _whims != null ? FollowWhims(_whims) : Obey();
            // Whoever has strayed and is told nothing looks for the way out in the end.
            yield return move ?? (whims?.Next(10) == 0 ? BackToMap() ?? TapSomewhere(whims) : null) ?? Pause(SecondsToAim);
            // What a whim opens needs a moment to appear.
            if (_whims != null)
                silence = Math.Max(silence, world.Clock.RealTime - SecondsOfSilence / 2);
        }
    }

    /// <summary>Somebody without a mouse, who only shoots and turns the map as others do.</summary>
    private IEnumerator? ObeyWithKeys() =>
        FindScreen(nameof(GestureHand)) != null
            || (StateManager.Instance.CurrentState is ShootingState && !PopupManager.Instance.IsOpen<MissionEndPopup>() && !PopupManager.Instance.IsOpen<RewardPopup>())
            ? Obey()
            // Enter on the map would begin one fight after the other.
            : !IsLearning() && PopupManager.Instance.GetOpenPopupCount() == 0 ? null
            : PressKey(PopupManager.Instance.GetOpenPopupCount() > 0 && ++_keys % (MostPresses + 1) == 0 ? Key.Escape : Key.Enter);

    private IEnumerator PressKey(Key key)
    {
        yield return Hold([key], (float)PressSeconds);
        yield return Pause(1);
    }

    private static bool IsLearning() =>
        StoryManager.Instance.HasOngoingTutorial() || StoryManager.Instance.HasOngoingFTUE() || StateManager.Instance.CurrentState is not MapViewState;

    /// <summary>What the player is told or shown; empty for nothing.</summary>
    private string FindStep()
    {
        var words = Find<DefaultMessage>(message => message.MessageType == MessageType.Prompt)?.BodyText.Text.ReplaceLineEndings(" ");
        if (words == null && StoryManager.Instance.Highlight is { IsShown: true } hand)
            words = $"-> {_input.UnderComments(Middle(hand))?.GetAbove<UiControl>()?.Owner.Name}";
        // The last words of a lesson fade when it is over.
        return words == null || !StoryManager.Instance.HasOngoingTutorial() ? "" : $"{StoryManager.Instance.Player?.StoryProgress.ChapterId}: {words}";
    }

    private IEnumerator Misbehave(string mischief)
    {
        switch (mischief)
        {
            case "kill":
                // The same line again.
                _line--;
                yield return Do([mischief]);
                break;
            case "tabs":
                foreach (var tab in (float[])[110, 330, 750, 960, 540])
                {
                    yield return Drag(new(tab, 110), new(tab, 110), PressSeconds);
                    yield return Pause(SecondsToAim);
                }

                break;
            case "close":
                yield return Close(givesUp: true);
                break;
            case "ground":
                foreach (var height in (float[])[1250, 900, 600])
                    yield return Drag(new(500, height), new(500, height), PressSeconds);
                break;
            default:
                yield return Hold(ReadKeys(mischief)!, (float)PressSeconds);
                break;
        }

        yield return Pause(1);
    }

    /// <summary>Null when there is nothing to do but wait.</summary>
    private IEnumerator? Obey()
    {
        if (StateManager.Instance.CurrentState is DialogueState || PopupManager.Instance.GetFromCache<StashPopup>() is { HasCardsToTake: true }
            || Find<DefaultMessage>(message => message.BackgroundTapDetector is { ActiveInHierarchy: true } anywhere && IsBelow(_input.Under(ToScreen(s_sky)), anywhere)) != null)
            return Drag(s_sky, s_sky, PressSeconds);
        if (PopupManager.Instance.IsOpen<RewardPopup>() && StoryManager.Instance.Highlight is not { IsShown: true })
            return TapSoon(OpenChest) ?? TapSoon("RevealCards") ?? TapSoon("CloseReward");
        if (StateManager.Instance.CurrentState is ShootingState && !PopupManager.Instance.IsOpen<MissionEndPopup>() && !PopupManager.Instance.IsOpen<RewardPopup>())
            return Fight();
        if (StoryManager.Instance.Highlight is { IsShown: true } hand)
            return Follow(Middle(hand));
        if (FindScreen(nameof(GestureHand)) != null)
            return BackToMap() ?? Gesture();
        if (PopupManager.Instance.IsOpen<PortraitSelectionPopup>())
            return Drag(new(278, 1400), new(278, 1400), PressSeconds);
        // Whoever has nothing to learn goes back to the map.
        if (!StoryManager.Instance.HasOngoingTutorial() && !StoryManager.Instance.HasOngoingFTUE() && BackToMap() is { } back)
            return back;
        return Find<UiControl>(c => c.Answers && c.Owner.GetAllBelow<UiShape>().Exists(face => face.Color == Colors.Ember) && TakesFingers(c)) is { } main
            ? PressOrLeave(Middle(main))
            : PopupManager.Instance.IsOpen<BuildablePlacementPopup>() ? Drag(new Vector2(540, 915), new Vector2(270, 945), 0.5)
            : Close(givesUp: false) ?? (StoryManager.Instance.HasOngoingTutorial() ? null : TapSoon("MapTab"));
    }

    private IEnumerator PressOrLeave(Vector2 place)
    {
        _pressed = (place, _pressed.Place == place ? _pressed.Times + 1 : 1);
        return (_pressed.Times > MostPresses ? BackToMap() : null) ?? Click(place);
    }

    private IEnumerator? Follow(Vector2 place)
    {
        // Nobody aims at what still flies past.
        var isMoving = Vector2.Distance(place, _aim) > MostMovement;
        _aim = place;
        if (isMoving || (Vector2.DistanceSquared(place, _tapped.Place) < 1 && world.Clock.RealTime - _tapped.Time < SecondsToAnswer))
            return null;
        _tapped = (place, world.Clock.RealTime);
        // It points out of the window at what the map has to be turned to.
        return IsOnScreen(place) ? Click(place) : Drag(new(540, 900), new(place.X < 0 ? 840 : 240, 900), SecondsToAim);
    }

    private IEnumerator Click(Vector2 place)
    {
        for (var clicks = _whims?.Next(10) == 0 ? _whims.Next(2, 12) : _clicksTwice ? 2 : 1; clicks > 0; clicks--)
            yield return Press(place, place, PressSeconds);
    }

    /// <param name="givesUp">Also the lesson itself.</param>
    private IEnumerator? Close(bool givesUp) => Find<UiControl>(c => c.Answers && (givesUp || c.Owner.Name != "AbortLesson")
        && c.Owner.GetAllBelow<UiImage>().Exists(image => image.Sprite?.Icon == Icons.Close) && TakesFingers(c)) is { } close
        ? Press(Middle(close), Middle(close), PressSeconds)
        : null;

    /// <summary>With nothing open over it, not even a menu.</summary>
    private bool IsOnMap() => PopupManager.Instance.GetOpenPopupCount() == 0 && TapSoon("CardsTab") != null;

    private IEnumerator? BackToMap() => Close(givesUp: false) ?? (PopupManager.Instance.GetOpenPopupCount() > 0 ? TapSoon("MapTab") : null);

    private IEnumerator? TapSoon(string target) => FindControl(target) is { } control && TakesFingers(control) ? Press(Middle(control), Middle(control), PressSeconds) : null;

    private IEnumerator? Fight()
    {
        if (PopupManager.Instance.GetFromCache<CombatHUD>() is { PauseIndicator.ActiveInHierarchy: true })
            return TapSoon("Go on");
        var features = GameFeatureManager.Instance;
        if (features.IsEnabled(GameFeature.UseThrowables, tutorialOverrides: true) && !features.IsEnabled(GameFeature.Shoot, tutorialOverrides: true))
            return Find<ThrowArea>(area => area.AtWork) is { } apples ? Press(Middle(apples), ToScreen(new(600, 1000)), 0.25) : null;
        if (_fight is not { Done: false } && world.Find<CombatController>() != null)
            _fight = world.Routines.Start(null, ScriptFight.Win(world));
        return null;
    }

    private IEnumerator Gesture()
    {
        yield return Drag(new Vector2(300, 1100), new Vector2(800, 1100), 0.5);
        yield return Drag(new Vector2(540, 700), new Vector2(540, 700), 1.5);
        _input.TurnWheel(world.Use<Korvane.Engine.Screen>().Size / 2, -3);
        yield return Pause(1);
        _input.TurnWheel(world.Use<Korvane.Engine.Screen>().Size / 2, 3);
        yield return Pause(1);
    }
}
