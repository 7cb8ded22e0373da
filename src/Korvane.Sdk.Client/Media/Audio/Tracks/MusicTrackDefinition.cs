namespace Korvane.Sdk.Audio.Experimental;

using Korvane.Engine;

/// <summary>Music in layers that follow what happens.</summary>
public sealed class MusicTrackDefinition
{
    public string DefinitionId { get; set; } = "";

    /// <summary>Null is that of all music.</summary>
    public SoundGroup? AudioMixerGroup { get; set; }
    public List<MusicPartDefinition> TrackPartDefinitions { get; set; } = [];

    /// <summary>In seconds, as its opposite.</summary>
    public float InitialFadeIn { get; set; }
    public float InitialFadeOut { get; set; } = 1;
    public float TrackVolume { get; set; } = 1;

    /// <summary>A part may follow itself.</summary>
    public bool AllowConsequtivePlays { get; set; } = true;

    /// <summary>Nothing that happens changes the intensity.</summary>
    public bool SingleIntensity { get; set; }

    /// <summary>Whether both say the same and share their parts.</summary>
    public bool isDuplicate(MusicTrackDefinition other) =>
        (DefinitionId, AudioMixerGroup, TrackPartDefinitions, InitialFadeIn, InitialFadeOut, TrackVolume, AllowConsequtivePlays, SingleIntensity)
        == (
            other.DefinitionId, other.AudioMixerGroup, other.TrackPartDefinitions, other.InitialFadeIn, other.InitialFadeOut, other.TrackVolume,
            other.AllowConsequtivePlays, other.SingleIntensity);
}
