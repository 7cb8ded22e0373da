namespace Ashmere.Content.Sounds;

using Korvane.Sdk.Audio;

/// <summary>One sound of the game: its name and how it is made.</summary>
/// <param name="name">That of the audio event.</param>
/// <param name="make">Gets the number of the take, from 0: each should differ a little from the others.</param>
public sealed class SoundDesign(string name, Func<int, SoundSketch> make)
{
    public string Name => name;

    /// <summary>What is heard often needs several, or it sounds like a machine.</summary>
    public int Takes { get; init; } = 1;

    /// <summary>All sounds are equally loud; this puts one back in the mix.</summary>
    public float Volume { get; init; } = 1;

    /// <summary>Each play is this much higher or lower at most.</summary>
    public float PitchSpread { get; init; } = 0.03f;

    public int MostAtOnce { get; init; } = 4;

    /// <summary>Seconds between two starts: what begins in the same moment adds up to one that is far too loud.</summary>
    public float Apart { get; init; }

    public int Priority { get; init; } = 128;

    /// <summary>Metres from which on it gets softer; 0 is as for everything else.</summary>
    public float NearUntil { get; init; }

    /// <summary>Nobody notices when it begins a moment late: it is made when it is needed, and let go of afterwards.</summary>
    public bool HasTime { get; init; }

    /// <summary>Music makes room for it.</summary>
    public bool IsFanfare { get; init; }

    /// <summary>Goes on until it is stopped.</summary>
    public bool Loops { get; init; }

    /// <summary>With several takes, what repeats waits between these seconds before the next one.</summary>
    public (float Min, float Max) Pause { get; init; }

    public AudioComponent ToComponent()
    {
        SoundClip[] clips = [.. Enumerable.Range(0, Takes).Select(take => new SoundClip($"{name} {take + 1}", () => make(take).Finish(Loops && Takes == 1)))];
        return new AudioComponent
        {
            DefinitionID = name,
            Type = Takes > 1 ? AudioComponentType.Random : AudioComponentType.Basic,
            Clip = Takes > 1 ? null : clips[0],
            // The last of several is drawn least: named twice, it is as likely as the others.
            Clips = Takes > 1 ? [.. clips, clips[^1]] : clips,
            Volume = Volume,
            PitchMin = 1 - PitchSpread,
            PitchMax = 1 + PitchSpread,
            MaximumInstance = MostAtOnce,
            MinimumDelay = Apart,
            Priority = Priority,
            DynamicUnload = HasTime,
            OverrideAudioSourceSettings = NearUntil > 0,
            AudioSourceSettings = new(0, 40, SoundRolloff.Logarithmic, NearUntil, 5 * NearUntil),
            Loop = Loops,
            RandomizeLoops = Loops && Takes > 1,
            DelayBetweenLoopsMin = Pause.Min,
            DelayBetweenLoopsMax = Pause.Max,
            FadeIn = Loops && HasTime ? 2 : 0,
            FadeOut = Loops ? 1.5f : 0.08f,
        };
    }
}
