using Korvane.Engine;

namespace Ashmere.Combat;

/// <summary>A flame is never quite still.</summary>
public sealed class LightIntensityNoise : SceneComponent
{
    private float _defaultIntensity;

    /// <summary>What shines; its opacity is its intensity.</summary>
    public required Drawable Light { get; set; }

    public float LoopSecs { get; set; } = 1;

    /// <summary>How much of its intensity comes and goes.</summary>
    public float IntensityJitterRange { get; set; } = 0.2f;

    protected override void OnCreate() => _defaultIntensity = Light.Color.A;

    protected override void OnFrame()
    {
        // Waves that never meet the same way again look like chance.
        float time = (float)(World.Clock.Time / LoopSecs % 1000), noise = (MathF.Sin(time * 6.3f) + MathF.Sin(time * 10.7f) + MathF.Sin(time * 17.9f)) / 6;
        Light.Color = Light.Color.WithAlpha(_defaultIntensity * (1 + noise * IntensityJitterRange));
    }
}
