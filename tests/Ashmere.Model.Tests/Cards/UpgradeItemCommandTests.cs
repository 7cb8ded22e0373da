namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;

public sealed class UpgradeItemCommandTests
{
    [Theory]
    [InlineData(5, 100, 2, 1, 0, 20)]
    [InlineData(5, 99, 2, 5, 99, 0)]
    [InlineData(3, 100, 2, 3, 100, 0)]
    [InlineData(99, 999, 10, 99, 999, 0)]
    public void An_upgrade_costs_cards_and_coins(int cards, int coins, int level, int cardsLeft, int coinsLeft, int xp)
    {
        var game = TestGame.Start();
        game.Player.GetItem("SoftCurrency")!.Amount = coins;
        game.Give("Weapon11", cards, level);

        game.Run(new UpgradeItemCommand(game.Player, "Weapon11"));

        Assert.Equal((cardsLeft, coinsLeft, xp), (game.Count("Weapon11"), game.Count("SoftCurrency"), game.Count("XP")));
        Assert.Equal(level + (xp > 0 ? 1 : 0), game.Player.GetItem("Weapon11")!.Level);
    }

    [Fact]
    public void A_card_at_its_highest_level_stays_as_it_is()
    {
        var game = TestGame.Start(ged => ged.Upgrade!.Add(new Upgrade { Id = "Last", Rarity = ItemRarity.Legendary, Level = 10 }));
        game.Give("Weapon11", 99, 10);
        game.Give("SoftCurrency", 999);
        Assert.NotNull(UpgradeItemHelpers.GetCost(game.Ged, game.Ged.Get<Item>("Weapon11"), 10));

        game.Run(new UpgradeItemCommand(game.Player, "Weapon11"));

        Assert.Equal((10, 99, 0), (game.Player.GetItem("Weapon11")!.Level, game.Count("Weapon11"), game.Count("XP")));
    }

    [Theory]
    [InlineData(1, true, true)]
    [InlineData(9, true, false)] // The last row marks the highest level.
    public void The_screens_offer_upgrades_up_to_the_highest_level(int level, bool hasRow, bool canUpgrade)
    {
        var game = TestGame.Start();
        game.Give("SoftCurrency", 1000);
        Assert.Equal(hasRow, UpgradeItemHelpers.GetCost(game.Ged, game.Ged.Get<Item>("Weapon11"), level) != null);
        UpgradeItemHelpers.CanUpgrade(game.Ged, game.Player, "Weapon11", 99, level, out var enoughCards, out var canUpgradeNow);
        Assert.Equal((canUpgrade, canUpgrade), (enoughCards, canUpgradeNow));
    }
}
