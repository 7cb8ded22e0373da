using System.Collections;
using Ashmere.StoryEngine;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;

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
        yield break;
    }

    private static void OpenCurtain() => PopupManager.Instance.OpenHud<TransitionHUD>(curtain => curtain.Init(0, 0, 4, 2.5f));

    private IEnumerator WaitForLoad()
    {
        var globalState = GetParent<GlobalState>();
        while (!globalState.IsLoaded || PopupManager.Instance.GetFromCache<TransitionHUD>() == null)
            yield return null;

        var story = StoryManager.Instance;
        while (story.IsRigged(RiggedFeature.WaitForPopupBeforeStateTransition))
            yield return null;

        var transition = "firstcombat";
        if (!story.IsRigged(RiggedFeature.StartupStateCombat))
        {
            transition = story.IsRigged(RiggedFeature.StartupStateQuests) && BoardChapter.HasBoard ? "quests" : "map";
            globalState.MapSessionState.IsEnteredFromLoadingState = transition == "map";
            OpenCurtain();
        }

        StateManager.Instance.ApplyStateTransition(transition);
    }
}
