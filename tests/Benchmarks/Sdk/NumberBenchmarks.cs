/*
 * Runs each formula twice over the same values, once on doubles as the baseline and once on
 * FixedPoint or its vectors. Fill prepares both arrays before the measurements, and the categories
 * pair each fixed-point method with its double twin, so ratios are taken within a pair. Each loop
 * does Count operations and returns its sum, which keeps the work from being dropped as unused.
 */
namespace Benchmarks.Sdk;

using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Configs;
using Korvane.Sdk.Math;

/// <summary>The model's numbers and vectors against the same formulas on doubles.</summary>
[MemoryDiagnoser]
[GroupBenchmarksBy(BenchmarkLogicalGroupRule.ByCategory)]
[CategoriesColumn]
public class NumberBenchmarks
{
    private const int Count = 1024;

    /// <summary>
    /// Three spare elements let the angle benchmarks read i + 3 without a bounds check of their
    /// own: the last i is 1023 and the last index 1026.
    /// </summary>
    private readonly double[] _doubles = new double[Count + 3];
    private readonly FixedPoint[] _numbers = new FixedPoint[Count + 3];

    [GlobalSetup]
    public void Fill()
    {
        // A fixed seed gives the same values on every run, so results can be compared.
        var random = new Random(5);
        for (var i = 0; i < _doubles.Length; i++)
        {
            // Values lie from 1 up to 101. None is zero, so the divisions and the vector lengths
            // below have no zero divisor.
            _doubles[i] = random.NextDouble() * 100 + 1;
            _numbers[i] = _doubles[i];
        }
    }

    [Benchmark(Baseline = true, OperationsPerInvoke = Count), BenchmarkCategory("a * b + c")]
    public double MultiplyDouble()
    {
        var sum = 0.0;
        for (var i = 0; i < Count; i++)
            sum += _doubles[i] * _doubles[i + 1];
        return sum;
    }

    [Benchmark(OperationsPerInvoke = Count), BenchmarkCategory("a * b + c")]
    public FixedPoint MultiplyFixed()
    {
        FixedPoint sum = 0;
        for (var i = 0; i < Count; i++)
            sum += _numbers[i] * _numbers[i + 1];
        return sum;
    }

    [Benchmark(Baseline = true, OperationsPerInvoke = Count), BenchmarkCategory("a / b + c")]
    public double DivideDouble()
    {
        var sum = 0.0;
        for (var i = 0; i < Count; i++)
            sum += _doubles[i] / _doubles[i + 1];
        return sum;
    }

    [Benchmark(OperationsPerInvoke = Count), BenchmarkCategory("a / b + c")]
    public FixedPoint DivideFixed()
    {
        FixedPoint sum = 0;
        for (var i = 0; i < Count; i++)
            sum += _numbers[i] / _numbers[i + 1];
        return sum;
    }

    [Benchmark(Baseline = true, OperationsPerInvoke = Count), BenchmarkCategory("sine")]
    public double SineDouble()
    {
        var sum = 0.0;
        // The values are taken as radians and reach about sixteen full turns, so bringing large
        // angles back into range is part of the cost.
        for (var i = 0; i < Count; i++)
            sum += Math.Sin(_doubles[i]);
        return sum;
    }

    [Benchmark(OperationsPerInvoke = Count), BenchmarkCategory("sine")]
    public FixedPoint SineFixed()
    {
        FixedPoint sum = 0;
        for (var i = 0; i < Count; i++)
            sum += FixedPoint.Sin(_numbers[i]);
        return sum;
    }

    [Benchmark(Baseline = true, OperationsPerInvoke = Count), BenchmarkCategory("normalise a vector")]
    public double NormalizeDouble()
    {
        var sum = 0.0;
        for (var i = 0; i < Count; i++)
        {
            var (x, y, z) = (_doubles[i], _doubles[i + 1], _doubles[i + 2]);
            var length = Math.Sqrt(x * x + y * y + z * z);
            // For (2, 3, 6) the length is 7, and 11 / 7, about 1.571, is added. Summing the three
            // parts makes the result depend on all of them, as in NormalizeFixed.
            sum += x / length + y / length + z / length;
        }

        return sum;
    }

    [Benchmark(OperationsPerInvoke = Count), BenchmarkCategory("normalise a vector")]
    public FixedPoint NormalizeFixed()
    {
        FixedPoint sum = 0;
        for (var i = 0; i < Count; i++)
        {
            var direction = FixedVec3.Normalize(new FixedVec3(_numbers[i], _numbers[i + 1], _numbers[i + 2]));
            sum += direction.X + direction.Y + direction.Z;
        }

        return sum;
    }

    [Benchmark(Baseline = true, OperationsPerInvoke = Count), BenchmarkCategory("angle of vectors")]
    public double AngleDouble()
    {
        var sum = 0.0;
        for (var i = 0; i < Count; i++)
        {
            var (ax, ay, bx, by) = (_doubles[i], _doubles[i + 1], _doubles[i + 2], _doubles[i + 3]);
            // The dot product over the product of the lengths is the cosine. For (1, 2) and (2, 1)
            // that is 4 / 5, an angle of about 0.6435 radians.
            sum += Math.Acos((ax * bx + ay * by) / (Math.Sqrt(ax * ax + ay * ay) * Math.Sqrt(bx * bx + by * by)));
        }

        return sum;
    }

    [Benchmark(OperationsPerInvoke = Count), BenchmarkCategory("angle of vectors")]
    public FixedPoint AngleFixed()
    {
        FixedPoint sum = 0;
        for (var i = 0; i < Count; i++)
        {
            sum += FixedVec2.Angle(
                new FixedVec2(_numbers[i], _numbers[i + 1]), new FixedVec2(_numbers[i + 2], _numbers[i + 3]));
        }

        return sum;
    }
}
