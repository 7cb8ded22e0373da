namespace Korvane.Sdk.Audio;

using Korvane.Engine;

/// <summary>One playable sound and the rules by which it starts. Each start works on a copy.</summary>
public sealed class AudioComponent
{
    /// <summary>By which events refer to it.</summary>
    public int GuidHash { get; set; } = Guid.NewGuid().GetHashCode();

    public string? DefinitionID { get; set; }
    public AudioComponentType Type { get; set; }
    public SoundClip? Clip { get; set; }
    public SoundClip[] Clips { get; set; } = [];

    /// <summary>Before the factor of the event.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>In seconds, as all times here.</summary>
    public float FadeIn { get; set; }
    public float FadeOut { get; set; } = 0.1f;

    /// <summary>Each start draws a pitch and a pan between the two.</summary>
    public float PitchMin { get; set; } = 1;
    public float PitchMax { get; set; } = 1;
    public float PanMin { get; set; }
    public float PanMax { get; set; }

    /// <summary>What was drawn for this start.</summary>
    public float Pitch { get; set; }
    public float Pan { get; set; }

    /// <summary>How often <see cref="Clip"/> may sound at the same time.</summary>
    public int MaximumInstance { get; set; } = 3;

    /// <summary>Between two starts.</summary>
    public float MinimumDelay { get; set; }

    /// <summary>The chance that it plays at all when asked to.</summary>
    public float Probability { get; set; } = 1;

    /// <summary>When too much is to be heard at once, the highest numbers fall silent first.</summary>
    public int Priority { get; set; } = 128;
    public float Delay { get; set; }

    /// <summary>Plays until it is stopped.</summary>
    public bool Loop { get; set; }

    /// <summary>Instead of repeating one clip, draws another after each, with a pause between the two bounds.</summary>
    public bool RandomizeLoops { get; set; }
    public float DelayBetweenLoopsMin { get; set; }
    public float DelayBetweenLoopsMax { get; set; }

    public SoundGroup? OverrideMixerGroup { get; set; }
    public bool OverrideAudioSourceSettings { get; set; }
    public AudioSourceSettings AudioSourceSettings { get; set; }

    /// <summary>Gives the clip's memory back when nothing plays it any more.</summary>
    public bool DynamicUnload { get; set; }

    /// <summary>On the clock of <see cref="AudioManager.DspTime"/>.</summary>
    public double LastStarted { get; set; }

    public AudioComponent Copy()
    {
        var copy = (AudioComponent)MemberwiseClone();
        copy.GuidHash = Guid.NewGuid().GetHashCode();
        return copy;
    }
}
