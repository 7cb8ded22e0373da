namespace Ashmere.UX.Popup;

using Korvane.Sdk.Audio;

/// <summary>One thing that bursts out of its place, flies to another one and is gone. No two take the same way.</summary>
public sealed class CollectAnimation : UiComponent
{
    private Vector2 _start, _explosionEnd, _end, _bend;
    private float _time;
    private bool _animate;

    public float Duration { get; set; } = 0.6f;
    public float ExplosionDuration { get; set; } = 0.2f;
    public float ExplosionDistance { get; set; } = 50;
    public float ExplosionDistanceVariation { get; set; } = 10;

    /// <summary>How far the way may bend to either side.</summary>
    public float Randomness { get; set; } = 100;

    /// <summary>How much larger it gets half way.</summary>
    public float ScaleBoost { get; set; } = 0.5f;

    public void InitAnimation(Vector2 currencyIconSource, Vector2 currencyIconDestination)
    {
        (_start, _end) = (currencyIconSource, currencyIconDestination);
        (var sin, var cos) = MathF.SinCos(Random.Shared.NextSingle() * MathF.Tau);
        _explosionEnd = _start + new Vector2(cos, sin) * (ExplosionDistance + ExplosionDistanceVariation * Spread());
        var way = _end - _explosionEnd;
        _bend = Vector2.Normalize(new Vector2(-way.Y, way.X) + new Vector2(1e-3f)) * Randomness * Spread();
        Rect.AnchoredPosition = _start;

        static float Spread() => Random.Shared.NextSingle() * 2 - 1;
    }

    public void Go() => _animate = true;

    protected override void OnFrame()
    {
        if (!_animate)
            return;
        _time += World.Clock.UnscaledDelta;
        if (_time < ExplosionDuration)
        {
            var burst = _time / ExplosionDuration;
            Rect.AnchoredPosition = Vector2.Lerp(_start, _explosionEnd, 1 - (1 - burst) * (1 - burst));
            return;
        }

        var share = (_time - ExplosionDuration) / Duration;
        if (share >= 1)
        {
            AudioEventManager.Instance.PlayEvent("UI/CoinsFew");
            Owner.Destroy();
            return;
        }

        // Nothing bends or swells at either end.
        var middle = 4 * share * (1 - share);
        Rect.AnchoredPosition = Vector2.Lerp(_explosionEnd, _end, share * share) + _bend * middle;
        var scale = 1 + ScaleBoost * middle - 0.4f * share;
        Transform.LocalScale = new Vector3(scale, scale, 1);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (_animate)
            Owner.Destroy();
    }
}
