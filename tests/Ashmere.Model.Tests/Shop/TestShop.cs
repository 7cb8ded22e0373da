namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;

internal static class TestShop
{
    internal static ShopProduct Price(TestGame game, string id, int amount, string currency = "SoftCurrency")
    {
        var product = game.Ged.Get<ShopProduct>(id);
        (product.PriceAmount, product.PriceCurrency) = (amount, currency);
        return product;
    }

    internal static ShopTransactionCommand Buy(TestGame game, string id)
    {
        var command = new ShopTransactionCommand();
        command.Initialize(game.Player, id);
        return command;
    }

    internal static ShopSection Section(string id, params string[] names) => new()
    {
        Id = id,
        Active = true,
        _validTo = long.MaxValue,
        MinPlayerLevel = 1,
        MaxPlayerLevel = 99,
        ShopItemNames = [.. names],
    };
}
