namespace Ashmere.Content.Sounds;

using static Ashmere.Content.Sounds.Shapes;

/// <summary>Layers that consist of many small sounds.</summary>
public static class Textures
{
    /// <summary>Air that rises in water.</summary>
    public static SoundSketch Bubbles(this SoundSketch sketch, float at, float seconds, int count, float gain, float low = 300, float high = 1100, int seed = 1)
    {
        var random = new Random(seed);
        for (var i = 0; i < count; i++)
        {
            float pitch = low * MathF.Pow(high / low, random.NextSingle()), size = low / pitch;
            sketch.Tone(at + seconds * random.NextSingle(), gain * (0.3f + 0.7f * random.NextSingle()), Hit(0.05f + 0.12f * size, 0.003f), Glide(pitch, pitch * 1.7f, 0.09f));
        }

        return sketch;
    }

    /// <summary>Many pieces of one material, more of them at the beginning.</summary>
    public static SoundSketch Pieces(this SoundSketch sketch, float at, float seconds, int count, float gain, float frequency, ReadOnlySpan<Mode> body, int seed = 1)
    {
        var random = new Random(seed);
        for (var i = 0; i < count; i++)
        {
            var late = random.NextSingle();
            sketch.Strike(at + seconds * late * late, gain * (1 - 0.7f * late) * (0.3f + 0.7f * random.NextSingle()), frequency * (0.6f + random.NextSingle()), body);
        }

        return sketch;
    }

    /// <summary>Wood or rope under strain, which sticks and slips.</summary>
    public static SoundSketch Creak(this SoundSketch sketch, float at, float seconds, float gain, float from, float to, float frequency, int seed = 1)
    {
        var random = new Random(seed);
        for (float time = 0; time < seconds;)
        {
            var share = time / seconds;
            sketch.Strike(at + time, gain * MathF.Sin(MathF.PI * (0.1f + 0.85f * share)) * (0.6f + 0.4f * random.NextSingle()), frequency * (1 + 0.2f * share), Body.Wood);
            time += (0.85f + 0.3f * random.NextSingle()) / (from + (to - from) * share);
        }

        return sketch;
    }

    /// <summary>The lake answers: a deep round note that ripples.</summary>
    public static SoundSketch LakeNote(this SoundSketch sketch, float at, float gain, float frequency) => sketch
        .Tone(at, gain, Hit(1.7f, 0.012f).Flutter(4.2f, 0.25f), Glide(frequency * 1.03f, frequency, 0.12f))
        .Tone(at, gain * 0.35f, Hit(1.1f, 0.008f), Glide(frequency * 2.04f, frequency * 2, 0.1f))
        .Tone(at, gain * 0.12f, Hit(0.5f, 0.004f), Glide(frequency * 3.1f, frequency * 3, 0.08f))
        .Bubbles(at + 0.02f, 0.12f, 3, gain * 0.08f, frequency * 3, frequency * 6, (int)frequency);
}
