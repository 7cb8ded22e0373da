namespace Ashmere.StoryEngine;

/// <summary>A hand that shows a gesture: it comes down, goes its way, lifts, and begins again.</summary>
public sealed class GestureHand : UiComponent
{
    private float _time;

    public UiGroup Look { get; set; } = null!;

    /// <summary>Its picture.</summary>
    public UiRect Hand { get; set; } = null!;

    public Vector2 From { get; set; }
    public Vector2 To { get; set; }

    /// <summary>Where in the window the way begins to count, as shares of it. It always ends counted from the middle.</summary>
    public Vector2 FromAnchor { get; set; } = new(0.5f);

    public float Seconds { get; set; } = 1.6f;

    protected override void OnEnable() => _time = 0;

    protected override void OnFrame()
    {
        _time = (_time + World.Clock.UnscaledDelta) % Seconds;
        var share = _time / Seconds;
        var from = From + (FromAnchor - new Vector2(0.5f)) * Owner.GetAbove<Canvas>()!.WindowSize;
        Rect.AnchoredPosition = Vector2.Lerp(from, To, Smooth.Ease((share - 0.2f) / 0.5f));
        Look.Alpha = Math.Clamp(MathF.Min(share / 0.15f, (0.95f - share) / 0.15f), 0, 1);
        // Pressed down while it leads.
        var size = share is > 0.15f and < 0.75f ? 0.9f : 1;
        Transform.LocalScale = new Vector3(size, size, 1);
    }
}
