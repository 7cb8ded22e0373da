using Korvane.Engine;

/// <summary>Tells an animated object of a state: `new AnimatorState("Open", clip) { Entered = AnimatorEventNotifier.Send("Opened") }`.</summary>
public static class AnimatorEventNotifier
{
    public static Action<Animator> Send(string evt) => animator => Send(animator.Owner, evt);

    internal static void Send(SceneObject to, string evt)
    {
        foreach (var component in to.Components.ToArray())
            (component as IAnimatorEventReceiver)?.ReceiveEvent(evt);
    }
}
