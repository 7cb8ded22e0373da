namespace Ashmere.StoryEngine;

using Ashmere.States;
using Korvane.Sdk.UX.Globalization;

/// <summary>The words that chapters are written in: say something, point at something, wait until it has happened.</summary>
public abstract class ScriptedChapter : StoryChapter
{
    /// <summary>How far words stand down on the page of a card, to leave the card itself in sight.</summary>
    protected const float BelowCard = 410;

    /// <summary>The same in the collection, below the first row of cards and the hand that points there.</summary>
    protected const float BelowFirstCards = 760;

    /// <summary>The same where a chest stands whose cards lie around and above it.</summary>
    protected const float BelowReward = 1040;

    protected static StoryManager Story => StoryManager.Instance;

    protected static PlayerModel Player => Story.Player!;

    private static bool IsLoading => World.Current.ActiveScene.Name == nameof(SceneInfo.Loading);

    /// <summary>Whose voice explains the game.</summary>
    protected static string TalkingHead => Ged.Instance.GetFTUEConfig<string>("FTUE.TalkingHead.Id");

    /// <summary>One for all waits of a run, which analytics count.</summary>
    protected WaitStoryEvent Waiting { get; private set; } = new();

    public sealed override IEnumerator StorySequence()
    {
        Waiting = new WaitStoryEvent();
        Prepare();
        // With a fight the game itself begins, so that one can't wait for it.
        return IsLoading && GetRigParameter(RiggedFeature.StartupStateCombat) == null ? BeginWhenLoaded() : Script();
    }

    protected abstract IEnumerator Script();

    /// <summary>What has to be settled before the first screen shows, even while the game still loads.</summary>
    protected virtual void Prepare()
    {
    }

    /// <summary>For features that the chapter doesn't care for.</summary>
    protected static bool IsUnlocked(GameFeature feature) => GameFeatureManager.Instance.IsEnabled(feature, tutorialOverrides: false);

    protected static void Execute(ModelCommand command) => Story.Pipeline!.ExecuteCommand(command);

    protected static void Record(FTUEAnalyticsSteps step) => Execute(new MarkFTUEStepCommand(step));

    protected static string Text(string key, params object[] values) => Localization.Instance.GetText(key, values);

    /// <param name="key">What is said.</param>
    /// <param name="proceedArrow">A tap anywhere leads on.</param>
    /// <param name="portrait">Whose face stands beside it; by default that of who explains the game.</param>
    /// <param name="below">How far the words stand below their usual place, when that is what they are about. Then nothing dims.</param>
    /// <param name="values">For the places in the text.</param>
    protected static void Say(string key, bool proceedArrow = false, string? portrait = null, float below = 0, params object[] values) => Feed(proceedArrow, feed =>
    {
        feed.MoveDown(below);
        feed.PromptWithPortrait(Text(key, values), portrait ?? TalkingHead, "", proceedArrow, disableDimmer: below != 0, MessageType.Prompt, isInteractive: proceedArrow);
    });

    /// <summary>By somebody who stands there.</summary>
    /// <param name="key">What is said.</param>
    /// <param name="position">Where, as a share of the screen's width.</param>
    protected static void SayOnScene(string key, float position) => Feed(
        proceedArrow: false, feed => feed.PromptWithArrow(Text(key), position, "", useProceedArrow: false, disableDimmer: false, MessageType.Prompt));

    /// <param name="key">What is said.</param>
    /// <param name="proceedArrow">A tap anywhere leads on.</param>
    /// <param name="below">How far the words stand below their usual place.</param>
    protected static void SayOnRadio(string key, bool proceedArrow = true, float below = 0) => Feed(proceedArrow, feed =>
    {
        feed.MoveDown(below);
        feed.VosselOnRadio(Text(key), proceedArrow, disableDimmer: false);
    });

    /// <param name="key">What is said, by nobody.</param>
    /// <param name="proceedArrow">A tap anywhere leads on.</param>
    /// <param name="below">How far the words stand below their usual place, when that is what they are about. Then nothing dims.</param>
    /// <param name="aside">Whose column they leave free.</param>
    protected static void Explain(string key, bool proceedArrow, float below = 0, HighlightTarget? aside = null) => Feed(proceedArrow, feed =>
    {
        feed.MoveDown(below);
        if (aside is { } target && Story.FindTrackable(target) is { } subject)
            feed.StandAsideOf(subject);
        feed.Prompt(Text(key), "", proceedArrow, disableDimmer: below != 0, MessageType.Prompt);
    });

    /// <summary>What has been said fades where it stands.</summary>
    protected static void StopTalking() => Story.Guide.StopTalking();

    /// <param name="proceedArrow">A tap anywhere leads on.</param>
    /// <param name="words">Puts them into the empty feed.</param>
    protected static void Feed(bool proceedArrow, Action<TopFeed> words) => Story.Guide.Say(words, proceedArrow);

    /// <summary>False when it isn't on the screen. Once it is there, it is pointed at.</summary>
    protected static bool PointAt(HighlightTarget target, TutorialHighlightType type = TutorialHighlightType.Rings) => PointAt(() => Story.FindTrackable(target), type);

    protected static bool PointAt(Func<ITrackable?> find, TutorialHighlightType type = TutorialHighlightType.Rings) =>
        Story.Highlight is { } hand ? hand.Track(find, type) : find() != null;

    /// <summary>At something on the map. Whoever is on another page is led back first.</summary>
    protected static void PointAtMap(Func<ITrackable?> find) => Story.Highlight?.Track(find, TutorialHighlightType.Rings, FindWayToMap);

    /// <summary>What belongs to a screen that has just opened may need a moment. After that the script goes on without it.</summary>
    protected static IEnumerator PointAtSoon(HighlightTarget target, TutorialHighlightType type = TutorialHighlightType.Rings)
    {
        for (var frames = 60; !PointAt(target, type) && frames > 0; frames--)
            yield return null;
    }

    protected static void StopPointing() => Story.Highlight?.Hide();

    /// <param name="expected">Ends the wait.</param>
    /// <param name="then">Done as soon as it is over.</param>
    /// <param name="isSo">What the event tells of, for whoever was quicker than the lesson, or went there in a way that nobody tells of.</param>
    protected WaitStoryEvent Until(GameEvent expected, Action? then = null, Func<bool>? isSo = null) => Until((e, _) => e == expected, then, isSo);

    protected WaitStoryEvent Until(Func<GameEvent, object?, bool> isExpected, Action? then = null, Func<bool>? isSo = null) => AtMost(0, isExpected, then, isSo);

    /// <param name="isExpected">Ends the wait.</param>
    /// <param name="remind">Done once, for whoever taps the words instead.</param>
    protected WaitStoryEvent UntilWithReminder(Func<GameEvent, object?, bool> isExpected, Action remind)
    {
        var isReminded = false;
        return Until((e, parameters) =>
        {
            if (isExpected(e, parameters))
                return true;
            if (e == GameEvent.AdvanceSequence && !isReminded)
            {
                isReminded = true;
                remind();
            }

            return false;
        });
    }

    /// <param name="seconds">After which the script goes on in any case.</param>
    /// <param name="isExpected">Ends the wait before that.</param>
    /// <param name="then">Done at once, while others still hear of the event.</param>
    /// <param name="isSo">Ends it as well, without an event.</param>
    protected WaitStoryEvent AtMost(float seconds, Func<GameEvent, object?, bool> isExpected, Action? then = null, Func<bool>? isSo = null)
    {
        var waiting = Waiting;
        waiting.WaitAndListen(seconds, (e, parameters) => Advance(isExpected(e, parameters)));
        return isSo == null ? waiting : waiting.Or(() => Advance(isSo()));

        bool Advance(bool isOver)
        {
            if (!isOver)
                return false;
            then?.Invoke();
            waiting.Advance();
            return true;
        }
    }

    /// <summary>Goes through these steps, and breaks off as soon as something no longer holds.</summary>
    protected IEnumerator While(Func<bool> holds, IEnumerator steps)
    {
        var routine = Story.StartRoutine(steps);
        try
        {
            while (!routine.Done && holds())
                yield return null;
        }
        finally
        {
            routine.Stop();
            Waiting.CleanUp();
        }
    }

    /// <summary>The player can touch the map, and nothing covers it.</summary>
    protected internal static bool IsMapInteractive() =>
        StateManager.Instance.CurrentState is MapViewState && MapState.MasterMapState && Story.MapController is { } map && map.MapInteractive;

    protected IEnumerator UntilMapIsInteractive()
    {
        if (IsMapInteractive())
            yield break;
        PointAtMap(() => null);
        // Not until it is told: on a busy machine that may have been a moment before.
        while (!IsMapInteractive())
            yield return null;
        StopPointing();
    }

    private static ITrackable? FindWayToMap() =>
        StateManager.Instance.CurrentState is MapScreenState && GameFeatureManager.Instance.IsEnabled(GameFeature.NavigateToMap, tutorialOverrides: true)
        ? FindBoardReward() ?? Story.FindTrackable(HighlightTarget.MapTab)
        : null;

    /// <summary>Nobody is led away from the guild's board before he has taken what waits there.</summary>
    private static ITrackable? FindBoardReward() => StateManager.Instance.CurrentState is not QuestViewState ? null
        : Story.FindTrackable(HighlightTarget.CompleteGuildQuestTask)
            ?? (PopupManager.Instance.GetFromCache<QuestPopup>()?.RewardTaskSelectedForTutorial is { } chest && Story.GlobalState!.GuildQuestController.IsCompleted(chest, 0)
                ? Story.FindTrackable(HighlightTarget.InProgressGuildQuestRewardTask) : null)
            ?? Story.FindTrackable(HighlightTarget.ClaimGuildQuestReward);

    /// <summary>Whoever comes back sees where he is before a lesson goes on.</summary>
    private IEnumerator BeginWhenLoaded()
    {
        while (IsLoading || PopupManager.Instance.GetFromCache<TransitionHUD>() is { Owner.ActiveInHierarchy: true })
            yield return null;
        yield return Script();
    }
}
