namespace Ashmere.Content.Sounds.Music;

/// <summary>Makes single notes. Each is made once and then used wherever the piece needs it.</summary>
/// <param name="make">Gets the frequency and how long the note is held, in seconds.</param>
public sealed class Instrument(Func<float, float, SoundSketch> make)
{
    public const int Rate = 32000;

    /// <summary>Seconds after its end for which any note may still be heard.</summary>
    public const float LongestRing = 3.5f;

    /// <summary>From here upwards it plays the tones of a chord, as a MIDI number.</summary>
    public int Lowest { get; init; } = 50;

    /// <summary>Keeps all tones of a chord within one octave, so that one chord flows into the next.</summary>
    public bool Close { get; init; }

    /// <summary>Sounds for as long as the note is held, not as long as it rings.</summary>
    public bool Holds { get; init; }

    public float Volume { get; init; } = 1;

    /// <summary>From −1, left, to 1, right.</summary>
    public float Place { get; init; }

    /// <param name="notes">
    /// As in "A4:3 G4 0+2:4 -:2": names or tones of the section's chords counted from 0, several at once with +, a rest
    /// as -, and behind the colon how many eighths it lasts if not one. Repeated until the section is over.
    /// </param>
    public Part Plays(string notes, float volume = 1) => new(this, notes, volume);

    internal ReadOnlySpan<float> Make(int note, float seconds)
    {
        var samples = make(440 * MathF.Pow(2, (note - 69) / 12f), seconds).Thin(35).Raw();
        var gain = Volume * MathF.Pow(10, (Loudness.Common - Loudness.Of(samples, Rate)) / 20);
        var softest = samples.Max(MathF.Abs) * 0.0005f;
        int end = Array.FindLastIndex(samples, value => MathF.Abs(value) > softest) + 1, fade = Math.Min(Rate / 50, end);
        for (var i = 0; i < end; i++)
            samples[i] *= gain * MathF.Min(1, (float)(end - 1 - i) / fade);
        return samples.AsSpan(0, end);
    }
}

public sealed record Part(Instrument Instrument, string Notes, float Volume);
