namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;
using Vexo.Sdk;

public sealed class PurchaseTests
{
    private readonly TestGame _game = TestGame.Start();
    private readonly Guid _transaction = Guid.NewGuid();

    [Fact]
    public void A_purchase_is_delivered_once()
    {
        Buy("Chest", _transaction);
        Buy("Chest", _transaction);

        Assert.Equal(["ShopChest", "ShopCards"], _game.Player.UncollectedIAPs.Select(reward => reward.ID));
        Assert.All(_game.Player.UncollectedIAPs, reward => Assert.Equal(_transaction.ToString(), reward.TransactionID));
        var record = _game.Player.ShopModelRef!.Ref!.GetShopItemModel("Chest")!;
        Assert.Equal((1, 1, _game.Time), (record.PurchaseTotalCount, record.PurchaseTodayCount, record.LastBoughtDate));
    }

    [Theory]
    [InlineData("NoSuchGacha")]
    [InlineData("EmptyGacha")]
    public void A_delivery_that_fails_half_way_leaves_all_of_it_for_the_next_try(string secondGacha)
    {
        _game.Ged.Gacha!.Add(new Gacha { Id = secondGacha, Name = "EmptyGacha" });
        _game.Ged.Get<ShopProduct>("Broken").Content[1].GachaName = secondGacha;
        _game.Player.PendingIAPList.Add(new PendingIapItem(_transaction, "Broken", _game.Time));
        Buy("Broken", _transaction);
        Assert.Empty(_game.Player.UncollectedIAPs);
        Assert.Contains(_game.Platform.Calls, call => call.Contains("PurchaseFaultedSharedCommand"));

        _game.Ged.Get<ShopProduct>("Broken").Content[1].GachaName = "ShopCards";
        _game.Run(new RefreshPlayerCommand(_game.Player, 0));
        var later = new TestGame(_game.Ged, _game.Save());
        Buy("Broken", _transaction, later);
        Assert.Equal(2, later.Player.UncollectedIAPs.Count);
        Assert.Empty(later.Player.PendingIAPList);
    }

    [Fact]
    public void The_pending_entry_tells_products_of_one_price_apart()
    {
        _game.Player.PendingIAPList.Add(new PendingIapItem(_transaction, "ChestSale", _game.Time));
        Buy("Chest", _transaction);
        Assert.Single(_game.Player.UncollectedIAPs);
    }

    [Fact]
    public void The_latest_hundred_deliveries_are_remembered()
    {
        for (var i = 0; i < 101; i++)
            Buy("Chest", Guid.NewGuid());
        Assert.Equal(100, _game.Player.DeliveredTransactions.Count);
    }

    private void Buy(string productId, Guid transaction, TestGame? game = null)
    {
        game ??= _game;
        var storeProduct = new PurchaseProduct { ProductId = game.Ged.Get<ShopProduct>(productId).IapId };
        game.Platform.Answers["WalletService.GetPendingPurchases"] =
            new List<Purchase> { Purchase.Create(storeProduct, transaction) };
        game.Run(new AshmerePurchaseCommandFactory().CreatePurchaseCommand(transaction, storeProduct.ProductId, game.Player));
    }
}
