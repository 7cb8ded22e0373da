namespace Ashmere.Model.Tests;

public sealed class RandomModelTests
{
    [Theory]
    [InlineData(0, 71, 87, 85, 82)]
    [InlineData(1, 74, 98, 5, 23)]
    [InlineData(42, 1, 91, 97, 75)]
    [InlineData(-1, 96, 49, 66, 41)]
    public void A_seed_gives_the_same_numbers_everywhere(int seed, params int[] numbers)
    {
        var random = new RandomModel(seed);
        Assert.Equal(numbers, numbers.Select(_ => random.Next(100)));
        Assert.Equal(4, random.CallCount);
        Assert.Equal(numbers[0], RandomModel.GetValue(seed, 100));
        Assert.Equal(771, new RandomModel(0).Next().Value);
    }

    [Fact]
    public void A_refused_draw_leaves_the_stream_as_is()
    {
        var random = new RandomModel(5);
        Assert.StartsWith("Positive non-zero integer expected", Assert.Throws<ArgumentException>(() => random.Next(7, 7)).Message);
        Assert.StartsWith("Total weights must exceed 0", Assert.Throws<ArgumentException>(() => random.WeightedNext([0, 0])).Message);
        Assert.Throws<ArgumentException>(() => random.GetRandomElement(new List<int>(), true));
        Assert.Equal((5, 0), (random.State, random.CallCount));
    }

    [Fact]
    public void Weights_are_shares_of_the_draws()
    {
        var counts = new int[4];
        var random = new RandomModel(3);
        for (var i = 0; i < 4000; i++)
            counts[random.WeightedNext([0, 3, 0, 1])]++;
        Assert.Equal((0, 0), (counts[0], counts[2]));
        Assert.InRange(counts[1], 2850, 3150);
    }
}
