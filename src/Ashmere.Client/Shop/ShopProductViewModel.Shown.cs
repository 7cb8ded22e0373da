namespace Ashmere.UX;

using System.Globalization;
using Ashmere.Map;
using Korvane.Sdk.UX.Globalization;

public sealed partial class ShopProductViewModel
{
    internal const string DefaultBackground = "ShopConfirmationDefaultBG";

    private static SpriteDefinitions Sprites => SpriteDefinitions.Instance;

    public string ItemName => Definition.LocalizationKey;
    public string DescriptionKey => $"Shop.{TextId}.Description";

    /// <summary>Offers that take turns at one place share their name, but not their words.</summary>
    public string TextId => Definition.LocalizationKey.Split('.') is ["Shop", var id, "Title"] ? id : Definition.Name;

    public bool IsPaidInGame => Definition.CostsInGameCurrency();

    public SceneObject ItemTemplate =>
        ShopAssetHolder.Instance.SectionButtonTemplates.First(entry => entry.ShopSectionButtonStyle == Definition.Style).Template;

    /// <summary>A lesson is about another one, which has to be bought first.</summary>
    public bool IsHeldBack => StoryManager.Instance.GetRigParameter(RiggedFeature.AllowTravelOnlyToShopProduct) is { } only && !only.Equals(ItemId);

    public string ItemHeader => Localization.Instance.GetText($"Shop.{ItemId}.Header") is var text && text.StartsWith("###", StringComparison.Ordinal) ? "" : text;
    public string ProductSaleTitle => GetText("Shop.Generic.Sale.Title");

    public string ItemPrice => ShopUtil.GetPrice(Definition, _purchaseManager);
    public string ItemPriceInConfirmationView => ShopUtil.GetPriceInConfirmationView(Definition, _purchaseManager);
    public string ItemOldPrice => ShopUtil.GetOldPrice(Definition, _purchaseManager);
    public bool ShowOldPrice => ItemOldPrice.Length > 0;
    public string ItemDiscountPercentage => Definition.DiscountPercentage == 0 ? "" : TextHelpers.Percent($"{Definition.DiscountPercentage}");
    public bool ShowPercentage => ItemDiscountPercentage.Length > 0;
    public Sprite? ItemCurrencyIcon => ShopUtil.GetCurrencyIcon(Definition.PriceCurrency);
    public bool HasCurrencyIcon => ItemCurrencyIcon != null;
    public string ValueProposition => GetText("Shop.ValueProposition", Definition.ValueProposition);
    public bool ShowValueProposition => Definition.ValueProposition > 0;

    /// <summary>Otherwise a bar tells how many tokens are still missing.</summary>
    public bool ShowPriceButton => !IsPaidInTokens || EventTokenItem?.Amount >= Definition.PriceAmount;

    public bool ItemActive => _player.ShopModelRef?.Ref?.GetAvailablePurchaseCountForToday(Definition) > 0;
    public bool IsNotExpired => !Definition.HasExpired(_player, Now);

    /// <summary>Also a promotion may be older than what the player has by now.</summary>
    public bool IsOnOffer => IsNotExpired && Definition.IsOfferedTo(_player, Ged.Instance, Now);

    public string AvailabilityCount => PurchaseLimit == 0 ? "" : GetText("Shop.ItemsRemaining", PurchaseLimit - CountedPurchases, PurchaseLimit);
    public bool ShowAvailabilityCount => AvailabilityCount.Length > 0;
    public bool IsLast => PurchaseLimit - CountedPurchases == 1;
    public string AvailabilityTimer => GetAvailableTimeSpan() > TimeSpan.Zero ? GetText("Shop.AvailableFor", ShortAvailabilityTimer) : GetText("Shop.ItemExpired");
    public string ShortAvailabilityTimer => DateTimeHelpers.PrettyDateTime(GetAvailableTimeSpan(), 0);
    public bool ShowTimer => (_record != null && Definition.TimeToPurchaseAfterUnlocked > 0) || Definition.EndDate > 0;

    public string OfferLimitInfo => (ShowAvailabilityCount, ShowTimer) switch
    {
        (true, true) => GetText("Shop.TimeAndCountLimitedOffer"),
        (true, false) => GetText("Shop.CountLimitedOffer"),
        (false, true) => GetText("Shop.TimeLimitedOffer"),
        _ => "",
    };

    public string EventHookTimer => _event != null && TimeTo(_event.StartTime + _event.HookDuration * 1000) is { Length: > 0 } left ? GetText("Shop.EventEndsIn", left) : "";
    public bool ShowEventHookTimer => EventHookTimer.Length > 0;
    public string EventTokenSources => _event == null ? "" : GetText($"Event.{_event.Id}.Tokens");
    public string EventShopTimer => _event == null ? "" : TimeTo(_event.StartTime + _event.ShopDuration * 1000);
    public bool ShowEventIsOver => EventHookTimer.Length == 0;
    public string EventIsOverTitle => ShowEventIsOver ? GetText("Shop.EventIsOver").ToUpper(CultureInfo.CurrentCulture) : "";
    public string EventIsOverMessage => EventShopTimer is { Length: > 0 } left ? GetText("Shop.EventIsOverMessage", left) : GetText("Shop.ShopIsOverMessage");

    /// <summary>The player's tokens that pay for it.</summary>
    public ItemModel? EventTokenItem
    {
        get
        {
            if (!IsPaidInTokens)
                return null;
            var id = !string.IsNullOrEmpty(Definition.PriceCurrency) ? Definition.PriceCurrency
                : Ged.Instance.EventCalendar?.Find(row => row.Id == _item.EventId)?.RewardItem;
            return _eventToken ??= _player.GetItem(id);
        }
    }

    public string EventTokenAmount => TextHelpers.Prettify(EventTokenItem?.Amount ?? 0);
    public float EventTokenPricePercentageProgress => ShopUtil.GetEventTokenPricePercentageProgress(EventTokenItem, Definition);
    public string EventTokenPriceAmountProgress => ShopUtil.GetEventTokenPriceAmountProgress(EventTokenItem, Definition);

    /// <summary>It fills only while there are more tokens to be had.</summary>
    public bool ShowEventTokenProgressbar => !ShowPriceButton && ShowEventHookTimer;

    public Sprite? SingleContentImage => _singleContent?.Item is not { } item ? null
        : item.Category == ItemCategory.Collectible ? ShopUtil.GetShopCardRarityIcon(item.Rarity) : Sprites.GetSmallIcon(item.Id);

    public string? SingleContentAmount => _singleContent == null ? null : GetText("GenericAmount", _singleContent.Amount);

    /// <summary>How much the player gets, also of cards that chance draws.</summary>
    public string? ContentAmount => SingleContentAmount ?? (Gachas is [{ DropItem: null or { Count: 0 }, Amount: > 0 and var cards }] ? GetText("GenericAmount", cards) : null);

    public bool ShowSingleContent => _singleContent != null;
    public bool ShowsContentImage => !ShowItemImage && ShowSingleContent;
    public bool ShowCardBundleVisualization => Definition.ShowCardBundleVisualization;

    public SpriteData? ItemImage => field ??= FindImage(ShopProductImageOverrideItemController.ProductImageName, Definition.SpriteId);
    public bool ShowItemImage => ItemImage != null;
    public SpriteData? ConfirmationImage => field ??= FindImage(ShopProductImageOverrideItemController.ProductConfirmationImageName, Definition.SpriteId);
    public bool ShowConfirmationImage => ConfirmationImage != null;
    public SpriteData? ProductBackgroundImage => field ??= FindImage(ShopProductImageOverrideItemController.ProductBackgroundImageName, Definition.BackgroundSpriteId);

    /// <summary>Otherwise the shelf shows how good it is.</summary>
    public bool ShowProductBackground => ProductBackgroundImage != null;

    public SpriteData? ProductConfirmationBackgroundImage => field ??=
        FindImage(ShopProductImageOverrideItemController.ConfirmationBackgroundImageName, Definition.ConfirmationBackgroundSpriteId)
            ?? Sprites.GetData(DefaultBackground, SpriteCategory.UserDefined);

    public bool ShowCampaignBackground => ProductConfirmationBackgroundImage != null;
    public SpriteData? PromoItemIcon => Sprites.GetData("PromoIcon-" + _promoItem?.ShopProductId, SpriteCategory.Downloaded);
    public bool IsSeen => _promoItem != null && _player.HasSeenPromo(_promoItem.Id);

    public bool CanOpenNewsArticle => FindNewsOfEvent() != null;

    /// <summary>Set while a lesson leads here.</summary>
    public SceneObject? TutorialHighlight
    {
        get
        {
            if (StoryManager.Instance.GetRigParameter(RiggedFeature.ShopTutorialHighlight)?.Equals(ItemId) != true)
                return null;
            StoryManager.Instance.Event(GameEvent.OnShopProductHighlightSet, null);
            return MapAssetHolder.Instance.GetTutorialHighlight(HighlightTarget.ForcedShopTarget);
        }
    }

    private bool IsPaidInTokens => IsEventProduct && Definition.CostsInGameCurrency();

    private int PurchaseLimit => Definition.MaxPurchaseTimesTotal >= 1 ? Definition.MaxPurchaseTimesTotal : Definition.MaxPurchaseTimesPerDay;
    private int CountedPurchases => Definition.MaxPurchaseTimesPerDay >= 1 ? _record?.PurchaseTodayCount ?? 0 : _record?.PurchaseTotalCount ?? 0;

    private static string GetText(string id, params object[] arguments) => Localization.Instance.GetText(id, arguments);

    private SpriteData? FindImage(string key, string? fallback) =>
        Sprites.GetData($"{Definition.Name}_{key}", SpriteCategory.Downloaded)
        ?? (string.IsNullOrEmpty(fallback) ? null : Sprites.GetData(fallback, SpriteCategory.All));

    private string TimeTo(long end) => end - Now >= 1000 ? DateTimeHelpers.LocalizeTime(end - Now) : "";
}
