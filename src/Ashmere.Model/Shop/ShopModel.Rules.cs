namespace Ashmere.Model;

using Ashmere.Model.Content;

public sealed partial class ShopModel
{
    private const int MaxSubstitutions = 100;

    /// <summary>The record of a product, or null.</summary>
    public ShopItemModel? GetShopItemModel(string shopItemId) => ShopModelHelpers.GetItem(ItemDatas, shopItemId);

    public int GetPurchaseCount(ShopProduct product) => GetShopItemModel(product.Id)?.PurchaseTotalCount ?? 0;

    public int GetPurchaseCountForToday(ShopProduct product) => GetShopItemModel(product.Id)?.PurchaseTodayCount ?? 0;

    public int GetAvailablePurchaseCountForToday(ShopProduct product) =>
        product.MaxPurchaseTimesPerDay == 0
            ? int.MaxValue
            : Math.Max(product.MaxPurchaseTimesPerDay - GetPurchaseCountForToday(product), 0);

    public bool MaxPurchaseExceeded(ShopProduct product) =>
        ShopTransactionCommand.IsPurchaseCountExceeded(GetShopItemModel(product.Id), product);

    /// <summary>The product offered in place of one that is at its limit; null when the chain ends or runs in a ring.</summary>
    public ShopProduct? GetPurchaseCountExceededSubstitute(ShopProduct product, PlayerModel player, Ged ged)
    {
        var candidate = product;
        for (var i = 0; i < MaxSubstitutions; i++)
        {
            candidate = ged.Find<ShopProduct>(candidate.PurchaseCountExceededSubstitute ?? "");
            if (candidate == null || candidate.Id == product.Id)
                return null;
            if (!MaxPurchaseExceeded(candidate))
                return candidate;
        }
        return null;
    }

    public bool IsProductInShopSections(
        PlayerModel player, Ged ged, ShopProduct product, long time, List<ShopSection> sections) =>
        sections.Exists(section =>
            section.ShopItemNames.Contains(product.Name, StringComparer.OrdinalIgnoreCase)
            && section.IsEnabledByUserRelativeCampaign(player, time));

    /// <summary>
    /// Starts the clock of products for a limited time that the player now sees. Of the level-up offers only one runs at
    /// a time, so that the next one's clock waits.
    /// </summary>
    public void ApplyUnlockedTimeLimitedProducts(PlayerModel player, Ged ged, long time, List<ShopSection> sections)
    {
        var isLevelUpOfferLive = false;
        foreach (var product in ged.ShopProduct ?? [])
        {
            if (product.TimeToPurchaseAfterUnlocked < 1
                || !product.IsUnlocked(player, ged)
                || !IsProductInShopSections(player, ged, product, time, sections))
                continue;
            if (product.IsLevelUpOffer)
            {
                if (isLevelUpOfferLive)
                    continue;
                isLevelUpOfferLive = !product.HasExpired(player, time) && !MaxPurchaseExceeded(product);
            }
            if (GetShopItemModel(product.Id) == null)
                ItemDatas.Add(new ShopItemModel { Id = product.Id, UnlockTime = time });
        }
    }

    internal void CountPurchase(string productId, long time)
    {
        var record = GetShopItemModel(productId);
        if (record == null)
            ItemDatas.Add(record = new ShopItemModel { Id = productId });
        record.PurchaseTotalCount++;
        record.PurchaseTodayCount++;
        record.LastBoughtDate = time;
    }
}
