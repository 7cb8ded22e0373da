namespace Ashmere.UX.Popup;

public static class RoutineHelper
{
    /// <summary>Does something after a while, unless its owner has been switched off until then.</summary>
    public static FrameRoutine InvokeDelayed(SceneComponent owner, float delay, Action action)
    {
        return owner.StartRoutine(WaitAndInvoke());

        IEnumerator WaitAndInvoke()
        {
            yield return Wait.Seconds(delay);
            action();
        }
    }
}
