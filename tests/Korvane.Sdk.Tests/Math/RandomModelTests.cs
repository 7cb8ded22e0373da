/*
 * Pins the draws of RandomModel to stored numbers and checks its argument rules and weights, along
 * with text hashes, Unix time conversion and clamping. The stored draws matter because the
 * generator's state advances with each draw, so one extra or missing draw shifts everything after
 * it.
 */
namespace Korvane.Sdk.Tests.Math;

using Korvane.Sdk.Math;

public sealed class RandomModelTests
{
    [Fact]
    public void A_seed_gives_the_same_draws_for_ever()
    {
        var random = new RandomModel(0);
        Assert.Equal(1442695040888963407, random.State);
        Assert.Equal(1613493245, random.Next(int.MaxValue));
        Assert.Equal(1876011003808476466, random.State);
        Assert.Equal([1747165774, 2055138265, 167603206], Draw(random, 3));

        Assert.Equal([1613493245, 1413295487], Draw(new RandomModel(1), 2));
        // The constructor without a seed is repeatable too, so it cannot start from a clock.
        Assert.Equal([752194794], Draw(new RandomModel(), 1));
        Assert.Equal(62461, new RandomModel(0).Next().Value);
    }

    [Fact]
    public void Wrong_arguments_are_refused_without_a_draw()
    {
        var random = new RandomModel(7);
        var state = random.State;

        AssertRefused("Positive non-zero integer expected", () => random.Next(0));
        AssertRefused("Positive non-zero integer expected", () => random.GetRandomElement(Array.Empty<int>()));
        AssertRefused("maxExclusive must be larger than minInclusive", () => random.Next(5, 5));
        AssertRefused("Total weights must exceed 0", () => random.WeightedNext([0, 0]));
        Assert.Throws<ArgumentNullException>("weights", () => random.WeightedNext(null!));
        // A refused call leaves the state alone, so later draws are the same as if it had not been
        // made.
        Assert.Equal(state, random.State);
    }

    [Fact]
    public void Weights_decide_how_often_an_index_comes()
    {
        // Weight 3 of a total of 4 should win about 3000 of 4000 draws. The seed is fixed, so the
        // outcome does not vary between runs.
        var random = new RandomModel(3);
        var hits = new int[3];
        for (var i = 0; i < 4000; i++)
            hits[random.WeightedNext([1, 0, 3])]++;

        Assert.Equal(0, hits[1]);
        Assert.InRange(hits[2], 2900, 3100);
    }

    [Theory]
    [InlineData("abc", 721197021)]
    [InlineData("a", 1610651424)]
    [InlineData("Hello", -1561771381)]
    [InlineData("", 0)]
    [InlineData(null, 0)]
    public void Text_hashes_never_change(string? text, int expected) => Assert.Equal(expected, text.GetFnv1aHashCode());

    [Fact]
    public void Dates_turn_into_milliseconds_and_back()
    {
        // 9000 ticks are 0.9 ms, and both signs go to 0; rounding down would give -1 before the
        // epoch.
        Assert.Equal(0, DateTime.UnixEpoch.AddTicks(9000).ToUnixTimeMilliseconds());
        Assert.Equal(0, DateTime.UnixEpoch.AddTicks(-9000).ToUnixTimeMilliseconds());
        var date = new DateTime(2031, 5, 6, 7, 8, 9, 10, DateTimeKind.Utc);
        Assert.Equal(date, DateTimeExtensions.FromUnixTimeMilliseconds(date.ToUnixTimeMilliseconds()));
        Assert.Equal(1935817689, date.ToUnixTimeSeconds());
    }

    [Fact]
    public void Clamp_lets_the_lower_limit_win_over_no_number() => Assert.Equal(1, Utils.Clamp(double.NaN, 1, 2));

    private static int[] Draw(RandomModel random, int count) =>
        [.. Enumerable.Range(0, count).Select(_ => random.Next(int.MaxValue))];

    /// <summary>
    /// Only the start is compared, because an ArgumentException may append the parameter name to
    /// its message.
    /// </summary>
    private static void AssertRefused(string message, Func<object> draw) =>
        Assert.StartsWith(message, Assert.Throws<ArgumentException>(() => { draw(); }).Message);
}
