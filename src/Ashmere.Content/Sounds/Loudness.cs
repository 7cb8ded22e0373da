namespace Ashmere.Content.Sounds;

/// <summary>How loud sounds are to the ear, which hears the high middle best and adds up about a tenth of a second.</summary>
public static class Loudness
{
    /// <summary>What every sound is brought to, in decibels below full scale.</summary>
    public const float Common = -21;

    private const float Peak = 0.84f;

    /// <summary>In decibels, at the loudest moment.</summary>
    public static float Of(ReadOnlySpan<float> samples, int rate)
    {
        float low = 0, deep = 0, level = 0, most = 0;
        float lowShare = ShareOf(1500), deepShare = ShareOf(90), memory = 10f / rate;
        foreach (var sample in samples)
        {
            low += (sample - low) * lowShare;
            var heard = sample + 0.58f * (sample - low);
            deep += (heard - deep) * deepShare;
            heard -= deep;
            level += (heard * heard - level) * memory;
            most = MathF.Max(most, level);
        }

        return 10 * MathF.Log10(most + 1e-12f);

        float ShareOf(float frequency) => 1 - MathF.Exp(-MathF.Tau * frequency / rate);
    }

    /// <summary>Makes it as loud as all others, and bends the few peaks that would not fit.</summary>
    public static float[] Level(float[] samples, int rate)
    {
        // Bent peaks are less loud than they were: the second time makes up for it.
        for (var pass = 0; pass < 3; pass++)
        {
            var gain = MathF.Pow(10, (Common - Of(samples, rate)) / 20);
            for (var i = 0; i < samples.Length; i++)
            {
                float value = samples[i] * gain, size = MathF.Abs(value);
                samples[i] = size <= 0.5f ? value : MathF.CopySign(0.5f + (Peak - 0.5f) * MathF.Tanh((size - 0.5f) / (Peak - 0.5f)), value);
            }
        }

        return samples;
    }
}
