namespace Korvane.Sdk.Audio.Experimental;

using Korvane.Engine;

/// <summary>One layer of a track for some bars.</summary>
public sealed class MusicPartDefinition
{
    public SoundClip? Clip { get; set; }

    /// <summary>Bars after which another part takes over.</summary>
    public float ActiveBars { get; set; }

    /// <summary>Beats a minute.</summary>
    public float Tempo { get; set; }
    public int BeatsPerBar { get; set; } = 4;
    public PartType PartType { get; set; }
    public PartIntensity PartIntensity { get; set; }
    public float PartVolume { get; set; } = 1;

    /// <summary>In seconds.</summary>
    public float FadeOut { get; set; } = 0.1f;
}
