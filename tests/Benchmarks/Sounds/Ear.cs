/*
 * Turns raw samples into figures for loudness, peak and spectrum. For loudness the calls form a
 * chain: Weigh filters the interleaved channels into one power per frame, Stretches averages these
 * over overlapping windows, and Integrated gates and averages the windows into one value. TruePeak
 * and Spectrum stand apart and work on the samples directly. Filter keeps state between samples,
 * so one instance serves one channel, in order.
 */
namespace Benchmarks.Sounds;

using System.Numerics;

/// <summary>Measures sound the way broadcasters do: loudness by ITU-R BS.1770, in LUFS, and peaks between the samples.</summary>
internal static class Ear
{
    /// <summary>
    /// Lies below the -70 gate in Integrated, so it can't be mistaken for a measured result.
    /// </summary>
    private const float Nothing = -99;

    /// <summary>
    /// The floor keeps the logarithm finite: silence gives -120 rather than minus infinity.
    /// </summary>
    public static double Decibels(double power) => 10 * Math.Log10(Math.Max(power, 1e-12));

    public static double Lufs(double power) => Decibels(power) - 0.691;

    /// <summary>The power that counts for loudness, of both channels together.</summary>
    public static double[] Weigh(ReadOnlySpan<float> samples, int channels, int rate)
    {
        var powers = new double[samples.Length / channels];
        for (var channel = 0; channel < channels; channel++)
        {
            // Each channel starts with new filters, since leftovers from another channel would
            // leak into its first samples.
            Filter shelf = Filter.Shelf(rate), pass = Filter.Pass(rate);
            for (var i = 0; i < powers.Length; i++)
            {
                var value = pass.Next(shelf.Next(samples[i * channels + channel]));
                // One channel is heard from both sides.
                powers[i] += value * value * (channels == 1 ? 2 : 1);
            }
        }

        return powers;
    }

    /// <summary>The loudness of every stretch of so many seconds, each a tenth of a second after the one before.</summary>
    public static double[] Stretches(double[] powers, int rate, double seconds = 0.4, double step = 0.1)
    {
        int length = (int)(seconds * rate), hop = (int)(step * rate);
        // Running sums: sums[i] holds the power before frame i, so any window costs one
        // subtraction. Sound shorter than a window is padded with silence and still gives one
        // stretch. At a rate of 48,000, one second gives (48,000 - 19,200) / 4,800 + 1 = 7
        // stretches.
        var sums = new double[Math.Max(powers.Length, length) + 1];
        for (var i = 0; i < sums.Length - 1; i++)
            sums[i + 1] = sums[i] + (i < powers.Length ? powers[i] : 0);
        return [.. Enumerable.Range(0, (sums.Length - 1 - length) / hop + 1).Select(i => Lufs((sums[i * hop + length] - sums[i * hop]) / length))];
    }

    /// <summary>Of the whole, without its pauses.</summary>
    public static double Integrated(double[] stretches)
    {
        double[] heard = [.. stretches.Where(value => value > -70)];
        if (heard.Length == 0)
            return Nothing;
        // The second gate follows the sound itself. From -20, -20, -40 and -80 the last is already
        // gone; the rest average about -21.7, so the gate at -31.7 drops -40 and the result is
        // -20. The loudest stretch always passes, so the second average is never empty.
        var gate = Mean(heard) - 10;
        return Mean([.. heard.Where(value => value > gate)]);

        // Averages powers, not decibels, so each value is first turned back with the inverse of
        // Lufs.
        static double Mean(double[] values) => Lufs(values.Average(value => Math.Pow(10, (value + 0.691) / 10)));
    }

    /// <summary>In decibels below full scale, also between the samples.</summary>
    public static double TruePeak(ReadOnlySpan<float> samples, int channels)
    {
        const int taps = 12;
        double peak = 0;
        // Twelve frames at either end serve only as neighbours, which keeps the tap indices below
        // inside the span.
        for (var i = taps * channels; i < samples.Length - taps * channels; i++)
        {
            peak = Math.Max(peak, Math.Abs(samples[i]));
            // Only near a peak is there anything to find.
            if (Math.Abs(samples[i]) < peak * 0.7)
                continue;
            for (var part = 0.25; part < 1; part += 0.25)
            {
                double sum = 0;
                for (var tap = 1 - taps; tap <= taps; tap++)
                {
                    // The part is a quarter, a half or three quarters, so x is never zero and the
                    // division holds. The cosine factor fades the sinc towards its ends.
                    var x = Math.PI * (tap - part);
                    sum += samples[i + tap * channels] * Math.Sin(x) / x * (0.5 + 0.5 * Math.Cos(x / (taps + 1)));
                }

                peak = Math.Max(peak, Math.Abs(sum));
            }
        }

        return Decibels(peak * peak);
    }

    /// <summary>The power at the frequencies from 0 to half the rate.</summary>
    public static double[] Spectrum(ReadOnlySpan<float> samples, int size)
    {
        var length = samples.Length;
        var values = new Complex[size];
        // A Hann window fades both ends, so the cut edges don't smear over the spectrum; places
        // beyond the samples stay zero.
        for (var i = 0; i < Math.Min(samples.Length, size); i++)
            values[i] = samples[i] * (0.5 - 0.5 * Math.Cos(2 * Math.PI * i / Math.Min(samples.Length, size)));
        Transform(values);
        return [.. values.Take(size / 2).Select(value => value.Magnitude * value.Magnitude / length)];
    }

    private static void Transform(Span<Complex> values)
    {
        // Halving works out only if the length is a power of two, so Spectrum's size must be one.
        var half = values.Length / 2;
        if (half == 0)
            return;
        Complex[] even = new Complex[half], odd = new Complex[half];
        for (var i = 0; i < half; i++)
            (even[i], odd[i]) = (values[2 * i], values[2 * i + 1]);
        Transform(even);
        Transform(odd);
        for (var i = 0; i < half; i++)
        {
            // For two values a and b this gives a + b and a - b; longer spans join their halves in
            // the same way, with odd[i] turned first.
            var turned = Complex.FromPolarCoordinates(1, -Math.PI * i / half) * odd[i];
            (values[i], values[i + half]) = (even[i] + turned, even[i] - turned);
        }
    }

    private sealed class Filter(double b0, double b1, double b2, double a1, double a2)
    {
        private double _one, _two;

        public static Filter Shelf(int rate)
        {
            // Leaves the lowest frequencies as they are and raises the high ones by about 4 dB, a
            // factor near 1.585. The tangent depends on the rate, so coefficients can't be shared
            // between rates.
            double k = Math.Tan(Math.PI * 1681.974450955533 / rate), high = Math.Pow(10, 3.999843853973347 / 20), band = Math.Pow(high, 0.4996667741545416), q = 0.7071752369554196;
            var whole = 1 + k / q + k * k;
            return new(
                (high + band * k / q + k * k) / whole, 2 * (k * k - high) / whole, (high - band * k / q + k * k) / whole, 2 * (k * k - 1) / whole,
                (1 - k / q + k * k) / whole);
        }

        public static Filter Pass(int rate)
        {
            double k = Math.Tan(Math.PI * 38.13547087602444 / rate), q = 0.5003270373238773, whole = 1 + k / q + k * k;
            // The weights 1, -2 and 1 add up to zero, so a constant offset is removed.
            return new(1, -2, 1, 2 * (k * k - 1) / whole, (1 - k / q + k * k) / whole);
        }

        public double Next(double value)
        {
            var result = b0 * value + _one;
            // _one must take the old _two before the next line replaces it; swapping the two would
            // break the delay.
            _one = b1 * value - a1 * result + _two;
            _two = b2 * value - a2 * result;
            return result;
        }
    }
}
