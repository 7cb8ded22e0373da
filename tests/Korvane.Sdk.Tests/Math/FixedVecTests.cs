/*
 * Checks lengths, directions, angles, products and interpolation of FixedVec2 and FixedVec3
 * against exact results. Many expected numbers are raw values, so they also fix where each
 * calculation truncates.
 */
namespace Korvane.Sdk.Tests.Math;

using Korvane.Sdk.Math;

public sealed class FixedVecTests
{
    [Fact]
    public void Lengths_and_directions_are_exact()
    {
        Assert.Equal((FixedPoint)5, new FixedVec2(3, 4).Magnitude);
        // 3/5 of 65536 is 39321.6 and 4/5 is 52428.8, and both are cut down.
        Assert.Equal(new FixedVec2(Raw(39321), Raw(52428)), FixedVec2.Normalize(new FixedVec2(3, 4)));
        Assert.Equal(FixedVec3.Zero, FixedVec3.Normalize(FixedVec3.Zero));
        Assert.Equal((FixedPoint)4, FixedVec3.DistanceSquared(new FixedVec3(1, 1, 1), new FixedVec3(1, 3, 1)));
        Assert.Equal(default, new FixedVec2(3, 4) / 0);
    }

    [Fact]
    public void Angles_are_exact_and_zero_without_a_length()
    {
        Assert.Equal(102943, FixedVec2.Angle(new FixedVec2(1, 0), new FixedVec2(0, 1)).Value);
        Assert.Equal(205887, FixedVec3.Angle(new FixedVec3(0, 0, 2), new FixedVec3(0, 0, -2)).Value);
        // Without the special case, a dot product of 0 would lead to a quarter turn, 102943.
        Assert.Equal(0, FixedVec3.Angle(FixedVec3.Zero, new FixedVec3(0, 1, 0)).Value);
    }

    [Fact]
    public void Cross_products_turn_clockwise_in_the_plane_and_by_the_right_hand_rule_in_space()
    {
        Assert.Equal(new FixedVec2(0, -1), FixedVec2.Cross(new FixedVec2(1, 0)));
        Assert.Equal((FixedPoint)1, FixedVec2.Cross(new FixedVec2(1, 0), new FixedVec2(0, 1)));
        // The parts are 2*6-3*5, 3*4-1*6 and 1*5-2*4.
        Assert.Equal(new FixedVec3(-3, 6, -3), FixedVec3.Cross(new FixedVec3(1, 2, 3), new FixedVec3(4, 5, 6)));
    }

    /// <summary>
    /// At 0.5 the halves are -1.5 and -1, cut to -1 and -1, which add up to -2. Adding half the
    /// difference to the start would give -3 instead.
    /// </summary>
    [Theory]
    [InlineData(0, -3)]
    [InlineData(1, -2)]
    [InlineData(0.5, -2)]
    public void Lerp_truncates_each_half(double alpha, long expected) =>
        Assert.Equal(expected, FixedVec2.Lerp(new FixedVec2(Raw(-3), 0), new FixedVec2(Raw(-2), 0), alpha).X.Value);

    [Theory]
    [InlineData(5, 5)]
    [InlineData(20, 10)]
    public void ClampMagnitude_only_shortens(int limit, int expected) =>
        Assert.Equal(new FixedVec3(0, expected, 0), FixedVec3.ClampMagnitude(new FixedVec3(0, 10, 0), limit));

    private static FixedPoint Raw(long value) => FixedPoint.CreateWithInternalValue(value);
}
