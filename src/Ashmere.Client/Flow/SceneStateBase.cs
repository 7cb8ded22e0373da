using System.Collections;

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
        yield return SceneManager.TransitionTo(nextSceneName, forceSingle: true);
        yield return OnSceneEnter();
    }
}
