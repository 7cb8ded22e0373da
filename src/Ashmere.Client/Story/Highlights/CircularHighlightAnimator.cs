namespace Ashmere.StoryEngine;

/// <summary>One ring of a highlight: it closes in on the target, again and again.</summary>
public sealed class CircularHighlightAnimator : SceneComponent
{
    /// <summary>The share of a cycle in which a ring comes, and that in which it goes.</summary>
    private const float Edge = 1 / 8f;

    private float _fadeIn;

    public UiGroup Look { get; set; } = null!;
    public float CycleSeconds { get; set; } = 1.8f;
    public float CycleOffsetSeconds { get; set; }
    public float FadeInSeconds { get; set; } = 0.4f;
    public float MinScale { get; set; } = 0.7f;
    public float MaxScale { get; set; } = 1.35f;

    protected override void OnEnable() => _fadeIn = Look.Alpha = 0;

    protected override void OnFrame()
    {
        _fadeIn += World.Clock.UnscaledDelta / FadeInSeconds;
        var share = (float)((World.Clock.RealTime + CycleOffsetSeconds) % CycleSeconds) / CycleSeconds;
        Look.Alpha = MathF.Min(_fadeIn, Math.Clamp(MathF.Min(share, 1 - share) / Edge, 0, 1));
        var scale = float.Lerp(MaxScale, MinScale, share);
        Transform.LocalScale = new Vector3(scale, scale, 1);
    }
}
