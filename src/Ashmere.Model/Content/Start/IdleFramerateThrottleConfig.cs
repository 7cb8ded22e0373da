namespace Ashmere.Model.Content;

/// <summary>A step of frame-rate lowering while the player does nothing.</summary>
public sealed class IdleFramerateThrottleConfig : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>Frames per second of this step.</summary>
    public int TargetFramerate { get; set; }

    /// <summary>Seconds without touch or key input after which the next step applies.</summary>
    public int MaxIdleTimeSeconds { get; set; }
}
