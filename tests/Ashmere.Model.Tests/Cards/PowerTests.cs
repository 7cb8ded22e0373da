namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed class PowerTests
{
    private readonly Ged _ged = TestData.Create();

    [Theory]
    [InlineData(1, 10)]
    [InlineData(3, 20)]
    [InlineData(5, 30)]
    [InlineData(6, 6)]
    public void A_card_with_a_power_of_its_own_joins_the_curve_later(int level, int power)
    {
        _ged.PowerCurve!.Find(row => row.Level == 5)!.CommonEquivalent = 30;
        Assert.Equal(power, (int)PowerCurveHelpers.GetPower(level, ItemRarity.Common, _ged, 10, 5));
        Assert.Equal(power * 10, PowerCurveHelpers.GetPowerDisplayValue(level, ItemRarity.Common, _ged, 10, 5));
    }

    /// <summary>The whole sum is rounded up, not only what is added to the lower row.</summary>
    [Fact]
    public void Its_strength_lies_between_the_rows_of_neighbouring_power()
    {
        foreach (var row in _ged.PowerCurve!)
            row.CommonStatCurve = row.Level + FixedPoint.CreateWithInternalValue(32768);
        Assert.Equal(4, (int)PowerCurveHelpers.GetStat(1, ItemRarity.Common, _ged, 3.25, 10));
        Assert.Contains(
            "is too small for rarity Common!",
            Assert.Throws<ArgumentException>(() => PowerCurveHelpers.GetStat(1, ItemRarity.Common, _ged, -1, 10)).Message);
    }

    [Theory]
    [InlineData(3, 1, 7)]
    [InlineData(1, 3, 9)]
    [InlineData(5, 0, 5.8f)]
    public void A_collection_is_as_strong_as_its_best_cards(int take, int ignore, float power)
    {
        var cards = new[] { 7, 9, 1, 7, 5 }.Select(level => new ItemModel { Id = "Weapon0", Level = level }).ToList();
        Assert.Equal(power, PlayerModelHelpers.CalculatePowerLevel(cards, _ged, take, ignore));
    }

    [Fact]
    public void The_equipped_cards_give_the_current_power()
    {
        var game = TestGame.Start();
        var player = game.Player;
        game.Give("Weapon4", 1, level: 4);
        game.Give("Hero8", 1, level: 9);
        (player.CurrentWeaponId, player.CurrentCompanionId, player.AttackTeam) = ("Weapon4", "Hero8", ["Hero8", "Hero2"]);

        Assert.Equal(6, player.GetCurrentPowerLevel(game.Ged)); // 6.5, and halves go to the even number.
        Assert.Equal(130, player.GetCurrentPowerDisplayValue(game.Ged, null, null));
        Assert.Equal(5, player.GetCurrentTeamPowerLevel(game.Ged)); // Heroes of 9 and 3, a weapon of 4.
        Assert.Equal(60, PlayerModelHelpers.GetTeamPowerDisplayValue(game.Ged, [player.GetItem("Hero8")!, player.GetItem("Hero2")!]));
        Assert.Equal("Hero8", player.GetBestCardId(game.Ged, out var level, ItemType.Hero));
        Assert.Equal(9, level);
        Assert.Equal(-1, PlayerModelHelpers.GetPowerLevel((PlayerModel?)null, game.Ged));
    }

    [Theory]
    [InlineData(new[] { "x", "b" }, new[] { "x", "b", "c" })]
    [InlineData(new[] { "c", "x", "y", "z" }, new[] { "x", "y", "c" })]
    [InlineData(null, new[] { "a", "b", "c" })]
    public void Forced_companions_take_places_in_the_team(string[]? forced, string[] team)
    {
        var player = new PlayerModel { AttackTeam = ["a", "b", "c"] };
        Assert.Equal(team, player.GetAttackTeam(forced?.ToList()));
    }
}
