namespace Bundler.Tests;

using Ashmere.Model.Content;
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

    /// <summary>A card, or a place on the map; what else a level brings is no news to tell.</summary>
    [Fact]
    public void No_two_levels_in_a_row_open_nothing()
    {
        var ged = ShippedContent.Ged;
        Assert.DoesNotContain(Enumerable.Range(1, 59), level => !Opens(level) && !Opens(level + 1));

        bool Opens(int level) =>
            ged.Item!.Exists(item => item.UnlockLevel == level)
            || ged.MissionSubtype!.Exists(row => row.MinPlayerXPLevel == level && row.MissionType == MissionType.Encounter && string.IsNullOrEmpty(row.EventID));
    }
}
