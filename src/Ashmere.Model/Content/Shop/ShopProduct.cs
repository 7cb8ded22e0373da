namespace Ashmere.Model.Content;

/// <summary>
/// One product of the shop. Sections list products by Name, and several rows may share a Name: each of them is offered
/// only when its own conditions below hold.
/// </summary>
public sealed class ShopProduct : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The name under which sections list the product.</summary>
    public string Name { get; set; } = null!;

    /// <summary>The localisation key of the product's name.</summary>
    public string LocalizationKey { get; set; } = null!;

    /// <summary>Carried for tools; no rule reads it.</summary>
    public int PlayerLevel { get; set; }

    /// <summary>
    /// A level-up offer; at most one level-up offer is open at a time (the shop rules take the first that has not
    /// expired and can still be bought).
    /// </summary>
    public bool IsLevelUpOffer { get; set; }

    /// <summary>
    /// 0: no condition; greater than 0: offered only to a player in a guild whose current quest-board tier equals this;
    /// below 0: never offered.
    /// </summary>
    public int GuildBoardTierRequired { get; set; }

    /// <summary>The item id of the currency paid, or "Iap" for a store purchase, or "Free".</summary>
    public string PriceCurrency { get; set; } = null!;

    /// <summary>
    /// The price in that currency; a product with 0 that is neither "Free" nor "Iap" is not offered, and the shop logs
    /// "ShopProduct {0} is not labelled Free but has zero price!" with its name.
    /// </summary>
    public int PriceAmount { get; set; }

    /// <summary>
    /// When greater than 0, the former price shown struck through (for a product not sold in the store), and the
    /// product counts as discounted.
    /// </summary>
    public int PriceAmountStrikethrough { get; set; }

    /// <summary>The store product of a store purchase; the empty GUID means none.</summary>
    public Guid IapId { get; set; }

    /// <summary>When greater than 0, the value shown with the localisation key "Shop.ValueProposition".</summary>
    public int ValueProposition { get; set; }

    /// <summary>The store product whose price is shown struck through; the empty GUID means none.</summary>
    public Guid IapIdStrikethrough { get; set; }

    /// <summary>When not 0, the discount shown on the product, as the number followed by "%".</summary>
    public int DiscountPercentage { get; set; }

    /// <summary>Purchases allowed per day; 0 means no daily limit.</summary>
    public int MaxPurchaseTimesPerDay { get; set; }

    /// <summary>Purchases allowed in all; 0 means no limit.</summary>
    public int MaxPurchaseTimesTotal { get; set; }

    /// <summary>
    /// The Id of the product offered instead once a limit is reached; the chain is followed to the first substitute
    /// under its limits, at most 100 steps, and ends with none when it meets a missing row or the first product again.
    /// </summary>
    public string PurchaseCountExceededSubstitute { get; set; } = null!;

    /// <summary>Carried for tools; no rule reads it.</summary>
    public bool PatronagePurchase { get; set; }

    /// <summary>The id of the custom feature that must be enabled for the product to be offered.</summary>
    public string ReferenceFeatureUnlock { get; set; } = null!;

    /// <summary>When not empty, the id of a custom feature whose being enabled hides the product.</summary>
    public string ReferenceFeatureLock { get; set; } = null!;

    /// <summary>
    /// When not empty, the id of an item whose amount decides: the product is offered only while the player holds that
    /// item with an amount of at least ItemInventoryMinCount and below ItemInventoryMaxCount.
    /// </summary>
    public string RefenceItemId { get; set; } = null!;

    /// <summary>The lowest amount admitted.</summary>
    public int ItemInventoryMinCount { get; set; }

    /// <summary>The first amount no longer admitted.</summary>
    public int ItemInventoryMaxCount { get; set; }

    /// <summary>
    /// When not empty, the id of a subscription item whose time left decides, with SubscriptionTimeRemaining.
    /// </summary>
    public string ReferenceSubscriptionId { get; set; } = null!;

    /// <summary>
    /// Seconds: 0 offers the product only while the subscription has no time left; -1 only while it runs; a positive
    /// value only while it runs with at most this many seconds left.
    /// </summary>
    public long SubscriptionTimeRemaining { get; set; }

    /// <summary>
    /// When greater than 0, seconds from the moment the product first became available to the player after which it
    /// expires; the player's shop model records that moment.
    /// </summary>
    public long TimeToPurchaseAfterUnlocked { get; set; }

    /// <summary>
    /// When greater than 0, the Unix time in milliseconds before which the product counts as expired.
    /// </summary>
    public long OpenDate { get; set; }

    /// <summary>When greater than 0, the Unix time in milliseconds from which the product counts as expired.</summary>
    public long EndDate { get; set; }

    /// <summary>The product's card bundle picture is shown.</summary>
    public bool ShowCardBundleVisualization { get; set; }

    /// <summary>The id of the product's image, in the shop and in the purchase confirmation.</summary>
    public string SpriteId { get; set; } = null!;

    /// <summary>The id of the product's background image.</summary>
    public string BackgroundSpriteId { get; set; } = null!;

    /// <summary>Carried for tools; no rule reads it.</summary>
    public string ConfirmationSpriteId { get; set; } = null!;

    /// <summary>The id of the background image of the purchase confirmation.</summary>
    public string ConfirmationBackgroundSpriteId { get; set; } = null!;

    /// <summary>Carried for tools; no rule reads them.</summary>
    public string BackgroundColorTint { get; set; } = null!;
    public string ConfirmationBackgroundColorTint { get; set; } = null!;
    public string ProductVfxId { get; set; } = null!;

    /// <summary>The look of the product's button.</summary>
    public ShopSectionButtonStyle Style { get; set; }

    /// <summary>The gachas the product grants, in order.</summary>
    public List<ShopProduct_Content> Content { get; set; } = null!;
}
