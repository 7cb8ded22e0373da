namespace Ashmere.Model;

using Ashmere.Model.Content;

public static class ShopPlayerModelExtensions
{
    /// <summary>The store asks for real money by itself.</summary>
    public static bool CanAfford(this PlayerModel player, Ged ged, ShopProduct product) =>
        !product.CostsInGameCurrency()
        || (player.GetItem(product.PriceCurrency) is { } stack && stack.Amount >= product.PriceAmount);
}
