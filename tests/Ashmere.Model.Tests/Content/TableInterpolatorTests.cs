namespace Ashmere.Model.Tests.Content;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using static Ashmere.Model.Content.TableInterpolator;

public sealed class TableInterpolatorTests
{
    [Fact]
    public void Curves_hold_their_values_bit_for_bit()
    {
        Assert.Equal([0, 655, 2621, 5898, 10485, 16384, 23592, 32112, 41943, 53084, 65536], exponential2.Select(entry => entry.Value));
        Assert.Equal([0, 0, 0, 4, 42, 256, 1100, 3778, 10995, 28211, 65536], exponential8.Select(entry => entry.Value));
        // The upper half is no mirror of the lower one: each value was cut off on its own.
        Assert.Equal([28501, 32768, 37034, 41189], easeInOut[19..23].Select(entry => entry.Value));
        Assert.Equal((21014238, 40764747, 13460918), (Sum(gaussian), Sum(easeInOut), Sum(hyperbolic)));

        static long Sum(FixedPoint[] curve) => curve.Select((entry, index) => entry.Value * (index + 1)).Sum();
    }

    [Fact]
    public void Lookups_give_the_same_bits_everywhere()
    {
        (FixedPoint Actual, long Expected)[] cases =
        [
            (InterpolateLinear(saturate, 0.5, 0, 1), 49154),
            (InterpolateLinear(gaussian, 3, 0, 10), 27732),
            (InterpolateLinear(ballistic, 5, 0, 10), 65536),
            (InterpolateLinear(saturate, 3, 2, 1), 65536),
            (InterpolateLinear(saturate, 1.5, 2, 1), 0),
            (InterpolateLinearReverse(saturate, 0.25, 0, 1), 61274),
            (InterpolateLinearReverse(saturate, 0, 0, 1), 65536),
            (InverseLookup(exponential2, 0.25), 32765),
            (InverseLookup(exponential2, 2), long.MinValue),
            (ExtrapolateLinear(exponential2, 1.5, 0, 1), 127801),
            (ExtrapolateLinear(exponential2, -0.5, 0, 1), -3270),
            (ExtrapolateLinear(fadeIn, 1.5, 0, 1), 98304),
        ];
        Assert.Equal(cases.Select(item => item.Expected), cases.Select(item => item.Actual.Value));
        Assert.Equal(1.5f, ExtrapolateLinearf(fadeIn, 1.5f, 0, 1));
    }

    [Fact]
    public void The_last_step_of_a_range_stays_inside_the_curve()
    {
        // A tenth of the range is no exact number and gets cut off, so ten of them end before the range does.
        var almostOne = FixedPoint.CreateWithInternalValue(65535);
        Assert.Equal(65536, InterpolateLinear(saturate, almostOne, 0, 1).Value);
        Assert.Equal(0, InterpolateLinearReverse(saturate, almostOne, 0, 1).Value);
    }
}
