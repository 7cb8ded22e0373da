namespace Bundler.Tests;

using Bundler.Economy;

/// <summary>The shipped data keeps what docs/economy.md promises.</summary>
public sealed class EconomyTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void There_is_always_something_to_upgrade_and_never_too_many_coins(int seed)
    {
        var casual = new Simulation(ShippedContent.Ged, PlayStyle.Casual, seed).Play(14).ToArray();
        var keen = new Simulation(ShippedContent.Ged, PlayStyle.Keen, seed).Play(14).ToArray();

        Assert.All(keen, day => Assert.True(day.Upgrades > 0));
        Assert.All(casual.Chunk(2), days => Assert.Contains(days, day => day.Upgrades > 0));
        Assert.All(casual.Concat(keen), day => Assert.True(day.Coins < day.Reach));
        Assert.True(casual[^1].Level < keen[^1].Level);
    }
}
