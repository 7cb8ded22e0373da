namespace Korvane.Engine;

/// <summary>Where sound leaves the game: stereo, left and right in turn, <see cref="Rate"/> pairs a second.</summary>
public sealed class SoundOutput : WorldService
{
    public const int Rate = 48000, Channels = 2;

    /// <summary>
    /// Fills the next stretch of sound, values from -1 to 1. The host calls it on a thread of its own, a test as it likes.
    /// </summary>
    public Action<Span<float>>? Source { get; set; }

    /// <summary>There is no device: sounds pass in silence, and nobody needs to make them. The host says so.</summary>
    public bool Unheard { get => field && !IsTaken; set; }

    /// <summary>Null unless somebody measures.</summary>
    public SoundRecorder? Recorder { get; set; }

    /// <summary>Is given each stretch of sound that leaves the game, and when it began by <see cref="SoundService.Time"/>, on the thread that mixes.</summary>
    public SoundHeard? Heard { get; set; }

    /// <summary>Somebody takes the sound, whether there is a device or not.</summary>
    internal bool IsTaken => Recorder != null || Heard != null;
}

public delegate void SoundHeard(double time, ReadOnlySpan<float> sound);
