namespace Ashmere.States;

/// <summary>Waits behind the loading screen until the session stands, and chooses the first screen.</summary>
public sealed class LoadingState : SceneStateBase<SceneInfo.Loading>
{
    private FrameRoutine? _waitForLoadRoutine;

    protected override IEnumerator OnSceneEnter()
    {
        // On its own, so that the start can still end in another state.
        _waitForLoadRoutine = StateManager.Instance.StartRoutine(WaitForLoad());
        yield break;
    }

    protected override IEnumerator OnSceneExit()
    {
        _waitForLoadRoutine?.Stop();
        World.Current.Use<Screen>().Loading = false;
        yield break;
    }

    /// <summary>The picture stays until the map stands: on the curtain, which brings lights of its own.</summary>
    private static IEnumerator OpenCurtain()
    {
        World.Current.Find<LoadingScreen>()?.Progress.Active = false;
        // Frames that are drawn have begun again.
        yield return null;
        yield return Wait.EndOfFrame;
        var still = World.Current.Use<Screen>().Capture();
        PopupManager.Instance.OpenHud<TransitionHUD>(curtain =>
        {
            // With the same picture on it, nobody sees it close.
            curtain.Init(0, 0, 4, 2.5f);
            curtain.Still.Sprite = still;
        });
    }

    private IEnumerator WaitForLoad()
    {
        var globalState = GetParent<GlobalState>();
        var screen = World.Current.Use<Screen>();
        while (!globalState.IsLoaded || PopupManager.Instance.GetFromCache<TransitionHUD>() == null)
        {
            // The player may be asked for something meanwhile.
            screen.Loading = PopupManager.Instance.FindTopmostPopup() is not { Visible: true };
            yield return null;
        }

        screen.Loading = false;
        var story = StoryManager.Instance;
        while (story.IsRigged(RiggedFeature.WaitForPopupBeforeStateTransition))
            yield return null;

        var transition = "firstcombat";
        if (!story.IsRigged(RiggedFeature.StartupStateCombat))
        {
            transition = story.IsRigged(RiggedFeature.StartupStateQuests) && BoardChapter.HasBoard ? "quests" : "map";
            // Whoever closed the game after a mission of the story still hears how it ended.
            if (transition == "map" && (globalState.DialogueData = DialogueData.CreateUnheard(Ged.Instance.StorylineLookup, globalState.Player!)).IsValid)
                transition = "dialogue";
            globalState.MapSessionState.IsEnteredFromLoadingState = transition == "map";
            yield return OpenCurtain();
        }

        StateManager.Instance.ApplyStateTransition(transition);
    }
}
