namespace Korvane.Engine;

/// <summary>
/// A recording, or a sound made by code. Its samples are made at the first use and can be let go of again.
/// </summary>
/// <param name="make">Values from −1 to 1; with two channels left and right in turn.</param>
/// <param name="frames">Samples of each channel, where that is known before it is made.</param>
public sealed class SoundClip(string name, Func<float[]> make, int channels = 1, int rate = SoundOutput.Rate, int frames = -1)
{
    private readonly Lock _making = new();
    private volatile float[]? _samples;
    private int _asked;

    public SoundClip(string name, float[] samples, int channels = 1, int rate = SoundOutput.Rate)
        : this(name, () => samples, channels, rate) => _samples = samples;

    public string Name { get; } = name;
    public int Channels { get; } = channels;
    public int Rate { get; } = rate;
    public bool Loaded => _samples != null;

    /// <summary>
    /// Goes on where this one ends, and is made while this one is heard: what takes minutes needs the memory of seconds.
    /// The last one may lead back to the first.
    /// </summary>
    public SoundClip? Next { get; set; }

    /// <summary>Any thread may be the first to ask, so that nobody waits who plays it.</summary>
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

    /// <summary>Its length is known, whether it is made or not.</summary>
    public bool Measured => frames >= 0 || Loaded;

    /// <summary>Samples of each channel.</summary>
    public int Frames => frames >= 0 ? frames : Samples.Length / Channels;

    /// <summary>In seconds.</summary>
    public float Length => (float)Frames / Rate;

    /// <summary>With all that it goes on in, in seconds. What leads back to itself has no end.</summary>
    public double WholeLength
    {
        get
        {
            double length = Length;
            for (var next = Next; next != null; next = next.Next)
            {
                if (next == this)
                    return double.PositiveInfinity;
                length += next.Length;
            }

            return length;
        }
    }

    /// <summary>With all that it goes on in.</summary>
    public void Unload()
    {
        Forget();
        for (var next = Next; next != null && next != this; next = next.Next)
            next.Forget();
    }

    internal void Forget() => _samples = null;

    /// <summary>The samples if they are made, or else null, and another thread begins to make them.</summary>
    internal float[]? Request()
    {
        if (_samples is { } ready)
            return ready;
        if (Interlocked.Exchange(ref _asked, 1) == 0)
            Task.Run(Make);
        return null;
    }

    private void Make()
    {
        try
        {
            _ = Samples;
        }
        catch (Exception error)
        {
            World.Current.Log.Error(error, this);
            _samples = [];
        }
        finally
        {
            _asked = 0;
        }
    }
}
