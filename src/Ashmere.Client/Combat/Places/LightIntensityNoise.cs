namespace Ashmere.Combat;

/// <summary>A flame is never quite still.</summary>
public sealed class LightIntensityNoise : SceneComponent
{
    private float _defaultIntensity;

    /// <summary>What shines; its opacity is its intensity.</summary>
    public required Drawable Light { get; set; }

    /// <summary>How bright it is in the course of a loop, from 0 to 1; half is its own intensity.</summary>
    public required float[] NoiseMap { get; set; }

    public float LoopSecs { get; set; } = 1;

    /// <summary>How much of its intensity comes and goes.</summary>
    public float IntensityJitterRange { get; set; } = 0.2f;

    protected override void OnCreate() => _defaultIntensity = Light.Color.A;

    protected override void OnFrame()
    {
        var place = (float)(World.Clock.Time / LoopSecs % 1) * NoiseMap.Length;
        var before = (int)place % NoiseMap.Length;
        var noise = float.Lerp(NoiseMap[before], NoiseMap[(before + 1) % NoiseMap.Length], place - (int)place) - 0.5f;
        Light.Color = Light.Color.WithAlpha(_defaultIntensity * (1 + noise * IntensityJitterRange));
    }
}
