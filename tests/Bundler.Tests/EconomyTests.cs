namespace Bundler.Tests;

using Bundler.Economy;

/// <summary>The shipped data keeps what docs/economy.md promises, up to the last level.</summary>
public sealed class EconomyTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void There_is_always_something_to_upgrade_and_never_too_many_coins(int seed)
    {
        var casual = new Simulation(ShippedContent.Ged, PlayStyle.Casual, seed).Play().ToArray();
        var keen = new Simulation(ShippedContent.Ged, PlayStyle.Keen, seed).Play().ToArray();

        Assert.All(keen, day => Assert.True(day.Upgrades > 0, $"nothing to upgrade on day {day.Day}"));
        Assert.All(casual.Zip(casual.Skip(1)), days => Assert.True(days.First.Upgrades + days.Second.Upgrades > 0, $"nothing to upgrade on day {days.First.Day} and the next"));
        Assert.All(casual.Concat(keen), day => Assert.True(day.Coins < day.Reach, $"{day.Coins} coins are left on day {day.Day}"));
        Assert.True(keen.Length < casual.Length);
    }
}
