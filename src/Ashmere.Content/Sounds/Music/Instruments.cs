namespace Ashmere.Content.Sounds.Music;

using static Ashmere.Content.Sounds.Shapes;

/// <summary>A small village band: strings to pluck and to bow, wood, brass and skins.</summary>
public static class Instruments
{
    public static readonly Instrument Harp = new((frequency, _) => Ringing(3.2f)
        .Pluck(0, 1, frequency, 2.6f * MathF.Pow(220 / frequency, 0.35f), 0.62f).Muffle(4200).Room(0.16f, 1.5f))
    { Lowest = 50, Volume = 0.62f, Place = -0.25f };

    public static readonly Instrument Guitar = new((frequency, _) => Ringing(2.4f)
        .Pluck(0, 1, frequency, 1.8f * MathF.Pow(220 / frequency, 0.3f), 0.42f).Strike(0, 0.08f, 190, Body.Hollow).Muffle(3600).Room(0.1f))
    { Lowest = 45, Volume = 0.6f, Place = 0.3f };

    public static readonly Instrument Bass = new((frequency, _) => Ringing(1.9f)
        .Tone(0, 1, Hit(1.6f, 0.006f), _ => frequency).Tone(0, 0.35f, Hit(0.8f, 0.004f), _ => frequency * 2).Tone(0, 0.12f, Hit(0.3f, 0.003f), _ => frequency * 3))
    { Lowest = 36, Volume = 0.62f };

    public static readonly Instrument Marimba = new((frequency, _) => Ringing(1.6f)
        .Strike(0, 1, frequency, Body.Bar).Noise(0, 0.12f, Hit(0.012f), _ => 900).Room(0.14f, 1.3f))
    { Lowest = 57, Volume = 0.6f, Place = 0.25f };

    public static readonly Instrument Kalimba = new((frequency, _) => Ringing(2)
        .Strike(0, 1, frequency, [new(1, 1, 1.5f), new(2.002f, 0.1f, 0.6f), new(5.42f, 0.1f, 0.14f)]).Strike(0, 0.1f, 240, Body.Hollow).Room(0.18f, 1.4f))
    { Lowest = 62, Volume = 0.58f, Place = -0.15f };

    public static readonly Instrument Bell = new((frequency, _) => Ringing(3.4f)
        .Strike(0, 1, frequency, [new(1, 1, 3), new(2, 0.3f, 1.6f), new(3.01f, 0.12f, 0.8f), new(4.56f, 0.05f, 0.4f)]).Room(0.3f, 2))
    { Lowest = 69, Volume = 0.34f, Place = 0.4f };

    public static readonly Instrument Flute = new((frequency, seconds) =>
    {
        var blow = Held(seconds, 0.07f, 0.16f);
        Shape pitch = time => frequency * (1 + 0.0045f * MathF.Min(time * 1.6f, 1) * MathF.Sin(time * 33) - 0.012f * MathF.Exp(-time * 40));
        return Ringing(seconds + 0.9f)
            .Tone(0, 1, blow, pitch).Tone(0, 0.16f, blow, time => 2 * pitch(time)).Tone(0, 0.05f, blow, time => 3 * pitch(time))
            .Noise(0, 0.5f, blow, _ => frequency * 2, 0.25f).Room(0.24f, 1.8f);
    })
    { Lowest = 69, Holds = true, Volume = 0.62f, Place = 0.08f };

    public static readonly Instrument Strings = new((frequency, seconds) => Bowed(frequency, seconds, 0.45f, 0.5f, 900))
    {
        Lowest = 54, Close = true, Holds = true, Volume = 0.36f, Place = -0.1f
    };

    public static readonly Instrument Fiddle = new((frequency, seconds) => Bowed(frequency, seconds, 0.12f, 0.25f, 1700))
    {
        Lowest = 62, Holds = true, Volume = 0.5f, Place = -0.3f
    };

    public static readonly Instrument LowStrings = new((frequency, seconds) => Bowed(frequency, seconds, 0.3f, 0.35f, 520))
    {
        Lowest = 38, Holds = true, Volume = 0.6f, Place = -0.15f
    };

    /// <summary>Short strokes that drive on.</summary>
    public static readonly Instrument Strokes = new((frequency, _) => Ringing(0.7f)
        .Tone(0, 1, Hit(0.42f, 0.012f), _ => frequency * 0.998f, 0.9f).Tone(0, 0.8f, Hit(0.42f, 0.016f), _ => frequency * 1.003f, 0.9f)
        .Noise(0, 0.4f, Hit(0.04f), _ => 1800).Muffle(Glide(2300, 600, 0.3f)).Room(0.12f, 1.2f))
    { Lowest = 40, Volume = 0.56f, Place = 0.15f };

    public static readonly Instrument Horn = new((frequency, seconds) =>
    {
        var blow = Held(seconds, 0.09f, 0.2f);
        return Ringing(seconds + 0.8f)
            .Tone(0, 1, blow, time => frequency * (1 - 0.02f * MathF.Exp(-time * 30)), 0.75f).Tone(0, 0.5f, blow, _ => frequency * 1.002f, 0.75f)
            .Muffle(time => 300 + frequency * (1.2f + 1.8f * blow(time))).Room(0.24f, 2);
    })
    { Lowest = 50, Holds = true, Volume = 0.6f, Place = 0.25f };

    /// <summary>Wind across reeds that almost finds its note.</summary>
    public static readonly Instrument Reeds = new((frequency, seconds) =>
    {
        var blow = Held(seconds, 0.7f, 0.8f).Flutter(5.5f, 0.4f);
        return Ringing(seconds + 1)
            .Noise(0, 2, blow, time => frequency * (1 + 0.006f * MathF.Sin(time * 9)), 0.02f).Noise(0, 1, blow, _ => frequency * 1.5f, 0.03f).Room(0.3f, 2);
    })
    { Lowest = 57, Close = true, Holds = true, Volume = 0.45f, Place = -0.4f };

    /// <summary>A low note booms, a high one is played at the rim.</summary>
    public static readonly Instrument Drum = new((frequency, _) => Ringing(0.9f)
        .Tone(0, 1, Hit(0.5f, 0.002f), Glide(frequency * 1.35f, frequency, 0.05f)).Strike(0, 0.5f, frequency * 1.6f, Body.Skin)
        .Noise(0, 0.7f, Hit(0.035f), Glide(1600, 500, 0.03f)).Room(0.14f, 1.3f))
    { Lowest = 33, Volume = 0.72f };

    public static readonly Instrument Shaker = new((_, _) => Ringing(0.2f).Noise(0, 1, Hit(0.09f, 0.018f), _ => 5200, 0.7f)) { Volume = 0.16f, Place = 0.45f };

    public static readonly Instrument Sticks = new((frequency, _) => Ringing(0.3f).Strike(0, 1, frequency, Body.Wood).Room(0.1f)) { Lowest = 72, Volume = 0.3f, Place = -0.45f };

    private static SoundSketch Ringing(float seconds) => new(seconds, 3, Instrument.Rate);

    private static Shape Held(float seconds, float attack, float release) => time =>
        time < attack ? MathF.Sin(MathF.PI / 2 * time / attack) : time < seconds ? 1 : MathF.Max(0, 1 - (time - seconds) / release);

    /// <summary>Three players who never quite agree.</summary>
    private static SoundSketch Bowed(float frequency, float seconds, float attack, float release, float bright)
    {
        var bow = Held(seconds, attack, release);
        var sketch = Ringing(seconds + release + 0.5f);
        foreach (var off in (ReadOnlySpan<float>)[-0.0031f, 0.0004f, 0.0036f])
            sketch.Tone(0, 1, bow, time => frequency * (1 + off + 0.0022f * MathF.Sin(time * (30 + off * 900) + off * 2000)), 1);
        return sketch.Muffle(bright + frequency * 0.8f).Room(0.2f, 1.8f);
    }
}
