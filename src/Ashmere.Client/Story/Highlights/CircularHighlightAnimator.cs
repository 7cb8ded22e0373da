namespace Ashmere.StoryEngine;

/// <summary>One ring of a highlight: it closes in on the target, again and again.</summary>
public sealed class CircularHighlightAnimator : UiComponent
{
    /// <summary>The share of a cycle in which a ring comes, and that in which it goes.</summary>
    private const float Edge = 1 / 8f;

    private float _fadeIn, _way;

    public UiGroup Look { get; set; } = null!;
    public float CycleSeconds { get; set; } = 1.8f;
    public float CycleOffsetSeconds { get; set; }
    public float FadeInSeconds { get; set; } = 0.4f;

    public UiShape[] Lines { get; set; } = [];

    /// <param name="way">How far around the highlight the ring begins.</param>
    /// <param name="roundness">That of its corners.</param>
    public void Surround(float way, float roundness)
    {
        _way = way;
        foreach (var line in Lines)
            line.Corners = roundness;
    }

    protected override void OnEnable() => _fadeIn = Look.Alpha = 0;

    protected override void OnFrame()
    {
        _fadeIn += World.Clock.UnscaledDelta / FadeInSeconds;
        var share = (float)((World.Clock.RealTime + CycleOffsetSeconds) % CycleSeconds) / CycleSeconds;
        Look.Alpha = MathF.Min(_fadeIn, Math.Clamp(MathF.Min(share, 1 - share) / Edge, 0, 1));
        var away = new Vector2(float.Lerp(_way, 0, share));
        (Rect.OffsetMin, Rect.OffsetMax) = (-away, away);
    }
}
