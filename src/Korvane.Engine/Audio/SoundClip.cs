namespace Korvane.Engine;

/// <summary>
/// A recording, or a sound made by code. Its samples are made at the first use and can be let go of again.
/// </summary>
/// <param name="make">Values from −1 to 1; with two channels left and right in turn.</param>
public sealed class SoundClip(string name, Func<float[]> make, int channels = 1, int rate = SoundOutput.Rate)
{
    private readonly Lock _making = new();
    private volatile float[]? _samples;

    public SoundClip(string name, float[] samples, int channels = 1, int rate = SoundOutput.Rate)
        : this(name, () => samples, channels, rate)
    {
    }

    public string Name { get; } = name;
    public int Channels { get; } = channels;
    public int Rate { get; } = rate;
    public bool Loaded => _samples != null;

    /// <summary>Any thread may be the first to ask, so that the main thread finds them ready.</summary>
    public float[] Samples
    {
        get
        {
            if (_samples is { } ready)
                return ready;
            lock (_making)
                return _samples ??= make();
        }
    }

    /// <summary>Samples of each channel.</summary>
    public int Frames => Samples.Length / Channels;

    /// <summary>In seconds.</summary>
    public float Length => (float)Frames / Rate;

    public void Unload() => _samples = null;
}
