namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>What the shop offers to whom, and when.</summary>
public static class ShopModelHelpers
{
    public static T? GetItem<T>(List<T> items, string shopItemId) where T : class, IIdentifiable
    {
        T? found = null;
        foreach (var item in items)
            if (item.Id == shopItemId)
                found = found == null ? item : throw new InvalidOperationException($"Duplicated item {shopItemId}");
        return found;
    }

    /// <summary>Stands in for store products while they load.</summary>
    public static ShopProduct? GetIAPLoadingProduct(Ged ged) => ged.Find<ShopProduct>(Products.IAPsLoading);

    public static bool IsCollectible(string shopItemId) => shopItemId.StartsWith("Collectible", StringComparison.Ordinal);

    public static bool IsCollectible(Ged ged, ShopProduct product, int gachaLevel) =>
        GetGachas(ged, product, gachaLevel).Exists(gacha =>
            gacha.DropItem?.Exists(drop => drop.Item?.Category == ItemCategory.Collectible) == true);

    /// <summary>The definitions of all that the product grants at that level.</summary>
    public static List<Gacha> GetGachas(Ged ged, ShopProduct product, int gachaLevel) =>
    [
        .. (product.Content ?? []).SelectMany(content => (ged.Gacha ?? []).Where(
            gacha => gacha.Name == content.GachaName && (gacha.Level == gachaLevel || gacha.Level == 0))),
    ];

    public static bool IsEnabledByUserRelativeCampaign(this ShopSection section, PlayerModel player, long time) =>
        !section.IsUserRelativeCampaign
        || player.UserRelativeCampaigns.Exists(
            campaign => campaign.Id == section.Id && campaign.State == CampaignState.Active);

    /// <summary>When the section closes for this player, in Unix milliseconds.</summary>
    public static long GetEnd(this ShopSection section, PlayerModel player) =>
        section.IsUserRelativeCampaign && player.UserRelativeCampaigns.Find(campaign => campaign.Id == section.Id) is { } own
            ? long.Min(section._validTo, own.LastStartDateTime + own.Duration * 1000)
            : section._validTo;

    public static EventCalendar? GetActiveEventCalendar(string eventId, Ged ged, long utcNow) =>
        ged.EventCalendar?.Find(row => row.Id == eventId && row.StartTime < utcNow && utcNow < GetShopEnd(row));

    /// <param name="hookEnd">Until then tokens are earned.</param>
    /// <param name="end">Until then they can be spent.</param>
    public static bool TryToGetEventEndDate(Ged ged, string eventId, long time, out long hookEnd, out long end)
    {
        var calendar = GetActiveEventCalendar(eventId, ged, time);
        hookEnd = calendar == null ? 0 : calendar.StartTime + calendar.HookDuration * 1000;
        end = calendar == null ? 0 : GetShopEnd(calendar);
        return calendar != null;
    }

    public static bool HasBuyableItems(this ShopSection section, PlayerModel player, Ged ged, long time) =>
        player.ShopModelRef?.Ref is { } shop
        && ged.ShopProduct?.Exists(product =>
            section.ShopItemNames.Contains(product.Name)
            && product.IsUnlocked(player, ged)
            && !product.HasExpired(player, time)
            && (!shop.MaxPurchaseExceeded(product)
                || shop.GetPurchaseCountExceededSubstitute(product, player, ged) != null)) == true;

    public static bool IsOpen(this ShopSection section, PlayerModel player, Ged ged, long time) =>
        section.Active
        && time < section._validTo
        && (string.IsNullOrEmpty(section.EventId) || GetActiveEventCalendar(section.EventId, ged, time) != null)
        && section.IsEnabledByUserRelativeCampaign(player, time)
        && section.MinPlayerLevel <= player.Level && player.Level <= section.MaxPlayerLevel
        && section.HasBuyableItems(player, ged, time);

    /// <summary>Whether the product can't be bought at that time: not any more, or not yet.</summary>
    public static bool HasExpired(this ShopProduct? product, PlayerModel? player, long time)
    {
        if (product == null || player?.ShopModelRef?.Ref is not { } shop)
            return true;
        if (product.TimeToPurchaseAfterUnlocked > 0
            && shop.GetShopItemModel(product.Id) is { } record
            && record.UnlockTime + product.TimeToPurchaseAfterUnlocked * 1000 < time)
            return true;
        return time < product.OpenDate || (product.EndDate > 0 && time >= product.EndDate);
    }

    public static bool CostsInGameCurrency(this ShopProduct product) =>
        product.PriceCurrency is not (Products.Free or Products.Iap);

    /// <summary>Whether the features that the product asks for are open, and none that hides it.</summary>
    public static bool IsUnlocked(this ShopProduct product, PlayerModel player, Ged ged) =>
        FeatureUnlock.IsCustomFeatureEnabled(player, ged, product.ReferenceFeatureUnlock ?? "")
        && (string.IsNullOrEmpty(product.ReferenceFeatureLock)
            || !FeatureUnlock.IsCustomFeatureEnabled(player, ged, product.ReferenceFeatureLock));

    /// <summary>Whether the player meets all that the product asks for, apart from its price, limits and dates.</summary>
    public static bool IsOfferedTo(this ShopProduct product, PlayerModel player, Ged ged, long time) =>
        product.IsUnlocked(player, ged)
        && FitsGuild(product, player, ged, time)
        && FitsInventory(product, player)
        && FitsSubscription(product, player, time);

    /// <summary>The tutorial's guild has no tier that counts.</summary>
    public static bool FitsGuild(this ShopProduct product, PlayerModel player, Ged ged, long time) =>
        product.GuildBoardTierRequired == 0
        || (player.GuildId != Guid.Empty
            && player.QuestBoardStatus.CurrentBoardTier is var tier
            && tier != ged.All<TutorialGuildDetails>()[0].ActiveTutorialBoardTier
            && QuestHelpers.GetClampedTier(tier, ged, time) == product.GuildBoardTierRequired);

    private static bool FitsInventory(ShopProduct product, PlayerModel player) =>
        string.IsNullOrEmpty(product.RefenceItemId)
        || (player.GetItem(product.RefenceItemId) is { } stack
            && stack.Amount >= product.ItemInventoryMinCount
            && stack.Amount < product.ItemInventoryMaxCount);

    private static bool FitsSubscription(ShopProduct product, PlayerModel player, long time)
    {
        if (string.IsNullOrEmpty(product.ReferenceSubscriptionId))
            return true;
        var left = player.GetSubscriptionTimeLeft(product.ReferenceSubscriptionId, time);
        return product.SubscriptionTimeRemaining switch
        {
            > 0 => left >= 1 && left <= product.SubscriptionTimeRemaining * 1000,
            0 => left == 0,
            -1 => left > 0,
            _ => true,
        };
    }

    private static long GetShopEnd(EventCalendar calendar) => calendar.StartTime + calendar.ShopDuration * 1000;

    public static class Products
    {
        public const string IAPsLoading = "IAPsLoading";
        public const string SoftCurrency = "SoftCurrency";
        public const string HardCurrency = "HardCurrency";
        public const string Xp = "XP";

        /// <summary>In place of a currency: paid in the device's store.</summary>
        internal const string Iap = "Iap";

        public const string Free = "Free";
    }

    public static class Sprites
    {
        public const string ShopCardIconCommon = "ShopCardIconCommon";
        public const string ShopCardIconRare = "ShopCardIconRare";
        public const string ShopCardIconEpic = "ShopCardIconEpic";
        public const string ShopCardIconLegendary = "ShopCardIconLegendary";
        public const string CardGacha = "CardGacha";
    }
}
