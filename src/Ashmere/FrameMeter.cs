namespace Ashmere;

using System.Collections;
using System.Globalization;
using Korvane.Engine;
using Korvane.Engine.Host;

/// <summary>Tells how long frames take, how much each draws, and whether memory grows.</summary>
internal sealed class FrameMeter(World world, GameWindow window)
{
    private const float WarmUpSeconds = 1;
    private readonly List<Sample> _samples = [];

    public IEnumerator Measure(double seconds)
    {
        window.FrameRate = 0;
        // Figures of two runs only compare when both draw as many pixels.
        window.SceneScale = 1;
        // The first frame's time is that of the whole start.
        yield return null;
        yield return Wait.RealSeconds(WarmUpSeconds);
        double start = world.Clock.RealTime, half = start + seconds / 2, end = start + seconds;
        long early = 0;
        var work = Environment.CpuUsage.TotalTime;
        while (world.Clock.RealTime < end)
        {
            yield return Wait.EndOfFrame;
            // The time is that of the frame before, which is near enough among thousands.
            _samples.Add(Take(window.WorkTime * 1000, window.DrawTime * 1000));
            if (early == 0 && world.Clock.RealTime > half)
                early = Memory();
        }

        Report(early, Memory(), (Environment.CpuUsage.TotalTime - work).TotalMilliseconds);
    }

    private static long Memory() => Environment.WorkingSet >> 20;

    private Sample Take(double milliseconds, double drawing)
    {
        int draws = 0, triangles = 0;
        foreach (var camera in world.Use<DrawingService>().Cameras)
        {
            Count(camera.Sight.Ground);
            Count(camera.Sight.Solid);
            Count(camera.Sight.SeeThrough);
            Count(camera.Sight.Words);
            Count(camera.Sight.Shadows);
        }

        return new Sample(milliseconds, drawing, draws, triangles);

        void Count(IReadOnlyList<Sight.Entry> entries)
        {
            draws += entries.Count;
            for (var i = 0; i < entries.Count; i++)
                triangles += ((entries[i].Drawable as MeshView)?.Mesh ?? (entries[i].Drawable as FigureView)?.Mesh)?.Count / 3 ?? 2;
        }
    }

    private void Report(long early, long late, double work)
    {
        double[] times = [.. _samples.Select(s => s.Milliseconds).Order()];
        double[] drawing = [.. _samples.Select(s => s.Drawing).Order()];
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{times.Length} frames: median {times[times.Length / 2]:0.0} ms, {drawing[times.Length / 2]:0.0} of them for drawing, 99 % below "
                + $"{times[times.Length * 99 / 100]:0.0} ms, longest {times[^1]:0.0} ms, {times.Count(t => t > 50)} over 50 ms"));
        // Says more than the time on the clock where other programs need the processor too.
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"Processor time, all cores together: {work / times.Length:0.0} ms a frame."));
        Console.WriteLine($"Draws: {_samples.Average(s => s.Draws):0}, at most {_samples.Max(s => s.Draws)}. "
            + $"Triangles: {_samples.Average(s => s.Triangles):0}, at most {_samples.Max(s => s.Triangles)}. Memory: {early} MB halfway, {late} MB at the end.");
    }

    private readonly record struct Sample(double Milliseconds, double Drawing, int Draws, int Triangles);
}
