/*
 * Pins the arithmetic of FixedPoint to exact raw bits, where 65536 stands for 1. Single cases sit
 * in a table that one theory compares by Value, while the trigonometric functions are swept over
 * whole ranges and folded into digests. Any change in rounding, wrapping or overflow handling
 * therefore shows up here.
 */
namespace Korvane.Sdk.Tests.Math;

using Korvane.Sdk.Math;

public sealed class FixedPointTests
{
    private static readonly FixedPoint s_smallest = Raw(1);

    /// <summary>
    /// The third column is the raw value. Products drop their fraction toward zero, so raw -1 times
    /// raw 1 gives 0, where an arithmetic shift would give -1. A dividend is scaled by 65536 first
    /// and may wrap: raw 2^47 becomes 2^63, which is long.MinValue, and plain division of that by
    /// -1 would throw in .NET.
    /// </summary>
    public static TheoryData<string, FixedPoint, long> Results => new()
    {
        { "1 * 1", (FixedPoint)1 * 1, 65536 },
        { "products go toward zero", Raw(-1) * s_smallest, 0 },
        { "products wrap", (FixedPoint)65536 * 32768, long.MinValue / 65536 },
        { "1 / 3", (FixedPoint)1 / 3, 21845 },
        { "-1 / 3", (FixedPoint)(-1) / 3, -21845 },
        { "by zero", (FixedPoint)7 / 0, 0 },
        { "smallest dividend by raw -1", Raw(1L << 47) / Raw(-1), long.MinValue },
        { "dividends wrap", Raw(1L << 48) / 1, 0 },
        { "remainder keeps the sign", Raw(-7) % Raw(4), -3 },
        { "remainder by zero", Raw(-7) % 0, -7 },
        { "remainder by raw -1", FixedPoint.MinValue % Raw(-1), 0 },
        { "floor", FixedPoint.Floor(-0.5), -65536 },
        { "round up at half", FixedPoint.Round(0.5), 65536 },
        { "round up at minus half", FixedPoint.Round(-0.5), 0 },
        { "round -1.5", FixedPoint.Round(-1.5), -65536 },
        { "ceiling", FixedPoint.Ceiling(-0.5), 0 },
        { "0.1", 0.1, 6553 },
        { "-0.1", -0.1, -6553 },
        { "too large", 1e300, long.MaxValue },
        { "too small", -1e300, long.MinValue },
        { "not a number", double.NaN, 0 },
        { "root of 2", FixedPoint.Sqrt(2), 92681 },
        { "root of -1", FixedPoint.Sqrt(-1), 0 },
        { "cosine of 0", FixedPoint.Cos(0), 65535 },
        { "sine of pi", FixedPoint.Sin(FixedPoint.PI), 0 },
        { "sine of 3 pi", FixedPoint.Sin(FixedPoint.PI * 3), 0 },
        { "sine of -pi/2", FixedPoint.Sin(-FixedPoint.PI / 2), -65535 },
        { "arccosine of -1", FixedPoint.Acos(-1), 205887 },
        { "arccosine outside", FixedPoint.Acos(1.5), 0 },
        { "arcsine of 1", FixedPoint.Asin(1), 102943 },
        { "arcsine outside", FixedPoint.Asin(-1.5), 0 },
        { "crossed limits", FixedPoint.Clamp(5, 10, 1), 65536 },
        { "absolute minimum", FixedPoint.Abs(FixedPoint.MinValue), long.MinValue },
        { "text", new FixedPoint(" 1,234.5- "), -80904192 },
        { "text with exponent", new FixedPoint("1e3"), 0 },
        { "text of a word", new FixedPoint("Infinity"), 0 },
        { "no text", new FixedPoint((string?)null), 0 },
    };

    [Theory]
    [MemberData(nameof(Results))]
    public void Operations_give_exact_bits(string operation, FixedPoint result, long expected) =>
        Assert.True(expected == result.Value, $"{operation}: {result.Value} instead of {expected}");

    [Fact]
    public void Conversions_to_whole_numbers_go_toward_zero()
    {
        // Raw -98304 is -1.5 and must become -1; shifting the bits right would give -2.
        Assert.Equal((-1, 0L), ((int)(FixedPoint)(-1.5), (long)(FixedPoint)(-0.5)));
        Assert.Equal("-1.500", ((FixedPoint)(-1.5)).ToString());
    }

    [Fact]
    public void Only_fixed_point_numbers_compare()
    {
        // The interface takes any object, so the int 2 is boxed as it is and refused instead of
        // being converted.
        IComparable two = (FixedPoint)2;
        Assert.Equal((0, 1, -1), (two.CompareTo((FixedPoint)2), two.CompareTo((FixedPoint)1), two.CompareTo((FixedPoint)3)));
        Assert.Equal("Object is not a FixedPoint", Assert.Throws<ArgumentException>(() => two.CompareTo(2)).Message);
    }

    /// <summary>
    /// The stored sums were taken over exact values from arithmetic with 60 digits, so they hold on every machine.
    /// </summary>
    [Fact]
    public void Every_angle_and_every_ratio_gives_the_exact_truncated_value()
    {
        // The sine range stops one raw step short of twice the raw pi of 205887, and the other two
        // cover -1 to 1 completely.
        Assert.Equal((18402083982112458152UL, 6962747195814272112UL, 5791295442541589369UL), (
            Digest(-411773, 411773, FixedPoint.Sin),
            Digest(-65536, 65536, FixedPoint.Asin),
            Digest(-65536, 65536, FixedPoint.Acos)));
    }

    private static FixedPoint Raw(long value) => FixedPoint.CreateWithInternalValue(value);

    /// <summary>
    /// The sum wraps at 64 bits. Its multiplier is odd, so a single wrong result always changes the
    /// digest.
    /// </summary>
    private static ulong Digest(int first, int last, Func<FixedPoint, FixedPoint> function)
    {
        var digest = 0UL;
        for (var raw = first; raw <= last; raw++)
            digest = digest * 6364136223846793005 + (ulong)function(Raw(raw)).Value;
        return digest;
    }
}
