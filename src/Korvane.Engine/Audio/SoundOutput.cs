namespace Korvane.Engine;

/// <summary>Where sound leaves the game: stereo, left and right in turn, <see cref="Rate"/> pairs a second.</summary>
public sealed class SoundOutput : WorldService
{
    public const int Rate = 48000;

    /// <summary>
    /// Fills the next stretch of sound, values from -1 to 1. The host calls it on a thread of its own, a test as it likes.
    /// </summary>
    public Action<Span<float>>? Source { get; set; }

    /// <summary>There is no device: sounds pass in silence, and nobody needs to make them. The host says so.</summary>
    public bool Unheard { get => field && Recorder == null; set; }

    /// <summary>Null unless somebody measures.</summary>
    public SoundRecorder? Recorder { get; set; }
}
