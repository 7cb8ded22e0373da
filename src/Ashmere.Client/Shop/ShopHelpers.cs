namespace Ashmere.UX;

/// <summary>What the trader offers now, for all screens.</summary>
public static class ShopHelpers
{
    /// <summary>That of the running session.</summary>
    public static ShopProductController ShopProductController { get; internal set; } = null!;

    /// <summary>What the badge of the shop counts.</summary>
    public static int GetShopOffersAmount() =>
        ShopProductController.LevelUpOfferAmount + ShopProductController.CollectibleCardAmount + ShopProductController.DiscountAmount;

    public static ShopProductDataItem? GetShopProductById(string shopProductId) =>
        ShopProductController.ShopProductDataItemList.Find(item => item.ShopProduct.Id == shopProductId);

    /// <summary>The products that hold the item, each once for every time that it is in it.</summary>
    public static List<ShopProductDataItem> GetShopProductsByItemId(string itemId) =>
    [
        .. from item in ShopProductController.ShopProductDataItemList
           from drop in item.GetDropItems()
           where drop.Item.Id == itemId
           select item,
    ];

    public static bool HasDiscount(ShopProduct product) => product.PriceAmountStrikethrough > 0;
}
