namespace Benchmarks.Sounds;

using System.Diagnostics;
using Ashmere.Content.Sounds;
using Ashmere.Content.Sounds.Music;
using Korvane.Engine;
using Korvane.Sdk.Audio;

/// <summary>Measures every sound by itself, and how much those of one kind differ.</summary>
internal static class SoundReport
{
    private static readonly double[] s_moments = [0, 0.01, 0.03, 0.06, 0.1, 0.18, 0.28, 0.4];
    private static readonly double[] s_later = [0, 0.03, 0.08, 0.16, 0.28, 0.45, 0.7, 1];

    public static void Run()
    {
        new World().Use<SoundOutput>().Unheard = true;
        AudioComponent[] components = [.. SoundAssets.Components().Components.Where(component => component.DefinitionID?.StartsWith("Music", StringComparison.Ordinal) == false)];
        Console.WriteLine("sound                            takes   ms made  seconds  peak   LUFS  in mix  rise ms  low/mid/high %  small speaker  strikes");
        double total = 0;
        foreach (var component in components)
        {
            SoundClip[] clips = [.. component.Clips.Distinct()];
            var begin = Stopwatch.GetTimestamp();
            foreach (var clip in clips)
                _ = clip.Samples;
            var milliseconds = Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
            total += milliseconds;
            var samples = clips[0].Samples;
            double loudness = clips.Average(clip => Loudest(clip.Samples, clip.Rate)), peak = samples.Max(MathF.Abs);
            var spectrum = Ear.Spectrum(samples, 1 << 17);
            double low = Share(spectrum, 20, 200), middle = Share(spectrum, 200, 2000);
            Console.WriteLine($"{component.DefinitionID,-34} {clips.Length,3} {milliseconds,9:0} {clips[0].Length,8:0.00} {Ear.Decibels(peak * peak),5:0} "
                + $"{loudness,6:0.0} {loudness + Ear.Decibels(component.Volume * component.Volume),7:0.0}"
                + $" {Array.FindIndex(samples, value => MathF.Abs(value) > peak / 2) * 1000.0 / SoundOutput.Rate,8:0.0} "
                + $"{low,5:0}/{middle:0}/{100 - low - middle:0} {Loudest(WithoutBass(samples), SoundOutput.Rate) - Loudest(samples, SoundOutput.Rate),14:0.0} "
                + $"{Strike(samples),10:0.0}");
        }

        Console.WriteLine($"All made in {total:0} ms of one thread; {components.Sum(component => component.Clips.Distinct().Sum(clip => clip.Samples.Length)) / 250_000} MB.");
        foreach (var piece in SoundAssets.Pieces)
        {
            double peak = 0, made = 0, garbage = 0;
            List<double> powers = [];
            for (var clip = piece.ToClip(repeats: false); clip != null; clip = clip.Next)
            {
                long begin = Stopwatch.GetTimestamp(), before = GC.GetTotalAllocatedBytes();
                _ = clip.Samples;
                (made, garbage) = (made + Stopwatch.GetElapsedTime(begin).TotalMilliseconds, garbage + GC.GetTotalAllocatedBytes() - before);
                powers.AddRange(Ear.Weigh(clip.Samples, 2, clip.Rate));
                peak = Math.Max(peak, clip.Samples.Max(MathF.Abs));
                clip.Unload();
            }

            var stretches = Ear.Stretches([.. powers], Instrument.Rate, seconds: 0.4);
            // But for its beginning, which comes out of silence, and its end.
            stretches = stretches[20..^30];
            double[] order = [.. stretches.Order()];
            Console.WriteLine($"{piece.Name,-22} {piece.Length,4:0} s, made in {made,5:0} ms and {garbage / 1e6:0} MB,"
                + $" {Ear.Integrated(stretches):0.0} LUFS, at {2 + 0.1 * Array.IndexOf(stretches, order[0]):0.0} s {order[0] - order[order.Length / 2]:0.0} dB "
                + $"below the median, peak {Ear.Decibels(peak * peak):0.0}");
        }

        Compare("guns", s_moments, [.. components.Where(component => component.DefinitionID!.EndsWith("Shot", StringComparison.Ordinal))]);
        foreach (var moment in (ReadOnlySpan<string>)["Idle", "Alerted", "Hit", "Die"])
            Compare($"rotlings, {moment}", s_later,
            [
                .. components.Where(component => component.DefinitionID!.StartsWith("Combat/Rotling", StringComparison.Ordinal)
                    && component.DefinitionID.EndsWith(moment, StringComparison.Ordinal))
            ]);
    }

    private static double Loudest(float[] samples, int rate) => Ear.Stretches(Ear.Weigh(samples, 1, rate), rate, step: 0.02).Max();

    private static double Share(double[] spectrum, double from, double to)
    {
        var bin = SoundOutput.Rate / 2.0 / spectrum.Length;
        return 100 * spectrum[(int)(from / bin)..(int)(to / bin)].Sum() / spectrum.Skip(1).Sum();
    }

    /// <summary>What a telephone plays: nothing below 400 Hz.</summary>
    private static float[] WithoutBass(float[] samples)
    {
        float[] thin = [.. samples];
        var share = 1 - MathF.Exp(-MathF.Tau * 400 / SoundOutput.Rate);
        for (var pass = 0; pass < 4; pass++)
        {
            float low = 0;
            for (var i = 0; i < thin.Length; i++)
                thin[i] -= low += (thin[i] - low) * share;
        }

        return thin;
    }

    /// <summary>How far the loudest hundredth of a second stands above the tenth after it, in decibels.</summary>
    private static double Strike(float[] samples)
    {
        const int moment = SoundOutput.Rate / 100;
        var at = Enumerable.Range(0, Math.Max(1, Math.Min(30, samples.Length / moment))).MaxBy(Power);
        return Ear.Decibels(Power(at)) - Ear.Decibels(Enumerable.Range(at + 2, 10).Average(Power));

        double Power(int index) => samples.Skip(index * moment).Take(moment).Select(value => (double)value * value).DefaultIfEmpty().Average();
    }

    /// <summary>The mean difference over 24 bands and seven moments, in decibels; two takes of one sound are the measure.</summary>
    private static void Compare(string title, double[] moments, AudioComponent[] components)
    {
        double[][] pictures = [.. components.Select(component => Picture(component.Clips[0], moments))];
        Console.WriteLine($"\nDifference of {title}, in dB");
        for (var i = 0; i < components.Length; i++)
        {
            var others = components[i].Clips.Distinct().Skip(1).Select(clip => Difference(Picture(clip, moments), pictures[i])).DefaultIfEmpty().Average();
            Console.WriteLine($"{components[i].DefinitionID,-32}{string.Concat(pictures.Take(i).Select(other => $"{Difference(other, pictures[i]),6:0.0}"))}   "
                + $"its takes {others:0.0}");
        }
    }

    private static double Difference(double[] one, double[] other) => one.Zip(other, (a, b) => Math.Abs(a - b)).Average();

    private static double[] Picture(SoundClip clip, double[] moments)
    {
        const int size = 8192, bands = 24;
        List<double> picture = [];
        for (var i = 1; i < moments.Length; i++)
        {
            int from = (int)(moments[i - 1] * clip.Rate), to = (int)(moments[i] * clip.Rate);
            var part = new float[to - from];
            clip.Samples.AsSpan(Math.Min(from, clip.Frames)..Math.Min(to, clip.Frames)).CopyTo(part);
            var spectrum = Ear.Spectrum(part.AsSpan(0, Math.Min(part.Length, size)), size);
            for (var band = 0; band < bands; band++)
            {
                int low = Bin(band), high = Math.Max(Bin(band + 1), low + 1);
                picture.Add(Ear.Decibels(spectrum[low..high].Sum() + 1e-7));
            }
        }

        return [.. picture];

        static int Bin(int band) => (int)(50 * Math.Pow(320, band / (double)bands) * size / SoundOutput.Rate);
    }
}
