/*
 * Draws 1,024 numbers below 1,000 per run from each generator, both seeded with 5, and returns
 * their sum. The generators are fields, so each run carries on where the last one stopped. The
 * platform's sum stays below 1,024,000, far within an int.
 */
namespace Benchmarks.Sdk;

using BenchmarkDotNet.Attributes;
using Korvane.Sdk.Math;

/// <summary>The model's seeded generator against the platform's.</summary>
[MemoryDiagnoser]
public class RandomBenchmarks
{
    private const int Count = 1024;

    private readonly Random _platform = new(5);
    private readonly RandomModel _model = new(5);

    [Benchmark(Baseline = true, OperationsPerInvoke = Count)]
    public int Platform()
    {
        var sum = 0;
        for (var i = 0; i < Count; i++)
            sum += _platform.Next(1000);
        return sum;
    }

    [Benchmark(OperationsPerInvoke = Count)]
    public int Model()
    {
        var sum = 0;
        for (var i = 0; i < Count; i++)
            sum += _model.Next(1000);
        return sum;
    }
}
