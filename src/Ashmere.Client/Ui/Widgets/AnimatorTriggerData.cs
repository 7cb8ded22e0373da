namespace Ashmere.UX.Popup;

/// <summary>Which movement follows which event of the game.</summary>
[Copied]
public sealed class AnimatorTriggerData
{
    public string TriggerId { get; set; } = "";

    /// <summary>Seconds between the event and the movement.</summary>
    public float Delay { get; set; }

    public GameEvent RelatedEvent { get; set; }
}
