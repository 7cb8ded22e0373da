using Korvane.Engine;

/// <summary>Passes events of an animation on, and remembers each until somebody asks for it.</summary>
public sealed class AnimatorEventReceiverProxy : SceneComponent, IAnimatorEventReceiver
{
    private readonly HashSet<string> _receivedEvents = [];

    /// <summary>Whose receivers hear of each event too.</summary>
    public SceneObject? Target { get; set; }

    public ValueListeners<string> OnEventReceived { get; set; } = new();

    [NotCopied]
    public string LastReceivedEvent { get; private set; } = "";

    public void ReceiveEvent(string evt)
    {
        LastReceivedEvent = evt;
        _receivedEvents.Add(evt);
        if (Target.Alive() is { } target)
            AnimatorEventNotifier.Send(target, evt);
        OnEventReceived.Tell(evt);
    }

    /// <summary>True once for each event that came.</summary>
    public bool ConsumeEvent(string evt) => _receivedEvents.Remove(evt);

    public void ClearReceivedEvents() => _receivedEvents.Clear();
}
