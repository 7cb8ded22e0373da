namespace Ashmere.States;

/// <summary>A state that owns the scene named like <typeparamref name="T"/>. Leaving it unloads nothing: the next one does.</summary>
public abstract class SceneStateBase<T> : StateBase
{
    protected internal sealed override IEnumerator OnEnter() => LoadScene(typeof(T).Name);

    protected internal sealed override IEnumerator OnExit() => OnSceneExit();

    protected virtual IEnumerator OnSceneEnter()
    {
        yield break;
    }

    protected virtual IEnumerator OnSceneExit()
    {
        yield break;
    }

    private IEnumerator LoadScene(string nextSceneName)
    {
        var curtain = PopupManager.Instance.GetFromCache<TransitionHUD>();
        while (curtain is { Destroyed: false, Owner.ActiveInHierarchy: true, Ready: false })
            yield return null;

        var features = GameFeatureManager.Instance;
        var keepsScenes = features.IsInitialized() && features.IsEnabled(GameFeature.AdditiveSceneLoading, true) && !StoryManager.Instance.HasOngoingFTUE();
        yield return SceneManager.TransitionTo(nextSceneName, forceSingle: !keepsScenes);
        yield return OnSceneEnter();
        PopupManager.Instance.CloseHud<TransitionHUD>(null);
    }
}
