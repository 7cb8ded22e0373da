namespace Ashmere.UX;

using Korvane.Sdk.Iap;

/// <summary>How products, prices and cards are written.</summary>
public static partial class ShopUtil
{
    public static string GetPrice(ShopProduct shopItem, IPurchaseManager? purchaseManager) => shopItem.PriceCurrency switch
    {
        CurrencyHelpers.Iap => purchaseManager?.HasProduct(shopItem.IapId) == true
            ? purchaseManager.GetProduct(shopItem.IapId)!.PriceText
            : throw new InvalidOperationException("PurchasingManager not set"),
        CurrencyHelpers.Free => GetText("Shop.ButtonFree"),
        _ => TextHelpers.Prettify(shopItem.PriceAmount),
    };

    public static string GetPriceInConfirmationView(ShopProduct shopItem, IPurchaseManager? purchaseManager) =>
        shopItem.PriceCurrency == CurrencyHelpers.Free ? GetText("Shop.ButtonClaim") : GetPrice(shopItem, purchaseManager);

    /// <summary>Empty when it never cost more.</summary>
    public static string GetOldPrice(ShopProduct shopItem, IPurchaseManager? purchaseManager)
    {
        if (shopItem.PriceCurrency != CurrencyHelpers.Iap)
            return shopItem.PriceAmountStrikethrough > 0 ? TextHelpers.Prettify(shopItem.PriceAmountStrikethrough) : "";
        return shopItem.IapIdStrikethrough != Guid.Empty && purchaseManager?.HasProduct(shopItem.IapIdStrikethrough) == true
            ? purchaseManager.GetProduct(shopItem.IapIdStrikethrough)!.PriceText
            : "";
    }

    public static Sprite? GetShopCardRarityIcon(ItemRarity itemRarity)
    {
        var sprites = SpriteDefinitions.Instance;
        if (itemRarity is >= ItemRarity.Common and <= ItemRarity.Legendary && sprites.GetSmallIcon($"ShopCardIcon{itemRarity}") is { } icon)
            return icon;
        World.Current.Log.Error($"No sprite is defined for ItemRarity.{itemRarity}");
        return sprites.GetSmallIcon(ShopModelHelpers.Sprites.CardGacha);
    }

    /// <summary>Above 1 when the player has more than enough.</summary>
    public static float GetEventTokenPricePercentageProgress(ItemModel? eventTokenItem, ShopProduct shopProduct) =>
        eventTokenItem == null || shopProduct.PriceAmount == 0 ? 0 : (float)eventTokenItem.Amount / shopProduct.PriceAmount;

    public static string GetEventTokenPriceAmountProgress(ItemModel? eventTokenItem, ShopProduct shopProduct) =>
        $"{TextHelpers.Prettify(eventTokenItem?.Amount ?? 0)}/{TextHelpers.Prettify(shopProduct.PriceAmount)}";

    public static string GetConfirmationName(string shopItemId) => GetText($"Shop.{shopItemId}.Title");

    public static string GetConfirmationDetail(string shopItemId) => GetText($"Shop.{shopItemId}.Description");
}
