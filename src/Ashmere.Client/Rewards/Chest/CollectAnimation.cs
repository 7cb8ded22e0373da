namespace Ashmere.UX.Popup;

using Ashmere.Map.Features;
using Korvane.Sdk.Audio;

/// <summary>One thing that bursts out of its place, flies to another one and is gone. No two take the same way.</summary>
public sealed class CollectAnimation : UiComponent
{
    private Vector2 _start, _explosionEnd, _end;
    private float _time, _randomSeed, _distance;
    private bool _animate;

    /// <summary>Of the way after the burst, in seconds. Some take up to twice as long.</summary>
    public float Duration { get; set; } = 1;

    public float ExplosionDuration { get; set; } = 1;
    public float ExplosionDistance { get; set; } = 50;
    public float ExplosionDistanceVariation { get; set; } = 10;

    /// <summary>How much the way may sway.</summary>
    public float Randomness { get; set; } = 100;

    /// <summary>How much larger it gets half way.</summary>
    public float ScaleBoost { get; set; } = 0.5f;

    public void InitAnimation(Vector2 currencyIconSource, Vector2 currencyIconDestination)
    {
        (_start, _end) = (currencyIconSource, currencyIconDestination);
        (var sin, var cos) = MathF.SinCos(Random.Shared.NextSingle() * MathF.Tau);
        _explosionEnd = _start + new Vector2(cos, sin) * (ExplosionDistance + ExplosionDistanceVariation * Spread());
        _randomSeed = Random.Shared.NextSingle() * 1024;
        Duration *= 1 + Random.Shared.NextSingle();
        _distance = _end.Length() + 1;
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

        // Nothing sways or swells at either end.
        var middle = Smooth.Ease(share) * (1 - Smooth.Ease(share));
        var place = Vector2.Lerp(_explosionEnd, _end, share * share);
        var sway = new Vector2(Noise(0.876f, 0.777f), Noise(0.759f, 0.883f)) - new Vector2(0.5f);
        Rect.AnchoredPosition = place + 10 * Randomness * middle * sway;
        var scale = 1 + 2 * ScaleBoost * middle;
        Transform.LocalScale = new Vector3(scale, scale, 1);

        float Noise(float x, float y) => PlaceNumbers.Noise(_randomSeed + x * place.X / _distance, _randomSeed + y * place.Y / _distance, 0);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (_animate)
            Owner.Destroy();
    }
}
