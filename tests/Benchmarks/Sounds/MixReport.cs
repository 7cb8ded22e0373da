namespace Benchmarks.Sounds;

using System.Globalization;
using System.Runtime.InteropServices;
using Korvane.Engine;

/// <summary>Measures what <c>./play --record</c> wrote down: the whole, each group, and each sound against all others.</summary>
internal static class MixReport
{
    private const int Rate = SoundOutput.Rate;
    private const double Moment = 0.15;

    public static void Run(string folder)
    {
        Dictionary<string, double[]> groups = [];
        Console.WriteLine("group          heard   LUFS   median   loudest   peak");
        foreach (var file in Directory.GetFiles(folder, "*.wav").Order())
        {
            ReadOnlySpan<float> samples = MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(file).AsSpan(44));
            double[] powers = Ear.Weigh(samples, 2, Rate), stretches = Ear.Stretches(powers, Rate), heard = [.. stretches.Where(value => value > -60).Order()];
            var name = Path.GetFileNameWithoutExtension(file);
            Console.WriteLine($"{name,-12} {100.0 * heard.Length / stretches.Length,5:0} % {Ear.Integrated(stretches),6:0.0} "
                + $"{heard.ElementAtOrDefault(heard.Length / 2),8:0.0} {stretches.Max(),9:0.0} {Ear.TruePeak(samples, 2),6:0.0}");
            if (name != "All")
                groups.Add(name, Sum(powers));
        }

        Console.WriteLine($"\nin the {Moment * 1000:0} ms after its start   times   LUFS   music   all else   metres");
        foreach (var sound in File.ReadLines(Path.Combine(folder, "starts.tsv")).Select(Start.Read).GroupBy(start => start.Sound).OrderBy(sound => sound.Key))
        {
            Start[] starts = [.. sound];
            double[] own = [.. starts.Select(start => Level(start.Group, start.Time))];
            Console.WriteLine($"{sound.Key,-34} {starts.Length,5} {Median(own),6:0.0} {Median(starts.Select(start => Level("Score", start.Time))),7:0.0}"
                + $" {Median(starts.Select(start => Ear.Lufs(groups.Keys.Where(group => group != start.Group).Sum(group => Power(group, start.Time))))),10:0.0} "
                + $"{Median(starts.Select(start => start.Distance)),8:0.0}");
        }

        double Level(string group, double time) => Ear.Lufs(Power(group, time));

        double Power(string group, double time)
        {
            if (!groups.TryGetValue(group, out var sums))
                return 0;
            int from = Math.Clamp((int)(time * Rate), 0, sums.Length - 1), to = Math.Min(from + (int)(Moment * Rate), sums.Length - 1);
            return (sums[to] - sums[from]) / Math.Max(to - from, 1);
        }
    }

    private static double Median(IEnumerable<double> values) => values.Order().ToArray() is { Length: > 0 } all ? all[all.Length / 2] : 0;

    private static double[] Sum(double[] powers)
    {
        double sum = 0;
        return [.. powers.Select(power => sum += power)];
    }

    private readonly record struct Start(double Time, string Group, string Sound, double Distance)
    {
        public static Start Read(string line)
        {
            var words = line.Split('\t');
            var name = words[2].Split(' ');
            return new(Number(words[0]), words[1], name[0], Number(words[4]));

            static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
        }
    }
}
