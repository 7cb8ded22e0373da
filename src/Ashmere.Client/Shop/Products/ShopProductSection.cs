namespace Ashmere.UX;

using System.Diagnostics.CodeAnalysis;
using Korvane.Sdk.Iap;
using Korvane.Sdk.Logging;

/// <summary>An open section of the shop with its products in rows: up to three ordinary ones, or one as wide as the shelf.</summary>
public sealed class ShopProductSection
{
    private const int Columns = 3;

    private static readonly ILog s_log = LogManager.GetLogger<ShopProductSection>();

    private readonly CommandPipeline _pipeline;
    private readonly Ged _ged;
    private readonly PlayerModel _player;
    private readonly IPurchaseManager? _purchaseManager;
    private int _column;
    private bool _levelUpSeen;

    /// <param name="pipeline">Knows the time.</param>
    /// <param name="ged">The products.</param>
    /// <param name="player">For whom.</param>
    /// <param name="purchaseManager">Null without a store.</param>
    /// <param name="data">What the designers wrote.</param>
    /// <param name="isDuplicateSection">Goes on where an earlier section with the same id ended.</param>
    /// <param name="duplicateSectionRowIndex">How many rows those hold; −1 otherwise.</param>
    public ShopProductSection(
        CommandPipeline pipeline, Ged ged, PlayerModel player, IPurchaseManager? purchaseManager, ShopSection data,
        bool isDuplicateSection, int duplicateSectionRowIndex)
    {
        (_pipeline, _ged, _player, _purchaseManager) = (pipeline, ged, player, purchaseManager);
        (Id, ValidTo, TimerVisibilityLimit, Order) = (data.SectionId, data.GetEnd(player), data.TimerVisibilityLimit, data.Order);
        (IsDuplicateSection, DuplicateSectionRowIndex) = (isDuplicateSection, duplicateSectionRowIndex);
        if (!string.IsNullOrEmpty(data.EventId))
        {
            IsActiveEventSection = ShopModelHelpers.TryToGetEventEndDate(ged, data.EventId, pipeline.Time, out var hookEnd, out var end);
            (EventHookEndDate, EventShopEndDate) = (hookEnd, end);
            if (!IsActiveEventSection)
                return;
            (EventId, ValidTo) = (data.EventId, long.Min(ValidTo, end));
        }

        ShopProductRowList.Add(new ShopProductRow());
        IsIAPSection = data.IsIAPSection;
        if (IsIAPSection && purchaseManager == null)
            return;
        foreach (var name in data.ShopItemNames)
            AddProducts(name);
    }

    public string Id { get; }
    public int ProductCount => ShopProductDataItems.Count;

    /// <summary>When it closes for this player, in Unix milliseconds.</summary>
    public long ValidTo { get; }

    /// <summary>In seconds.</summary>
    public long TimerVisibilityLimit { get; }

    public bool IsActiveEventSection { get; }

    /// <summary>Set only while the event runs.</summary>
    public string? EventId { get; }

    /// <summary>Until then tokens are earned.</summary>
    public long EventHookEndDate { get; }

    /// <summary>Until then they can be spent.</summary>
    public long EventShopEndDate { get; }

    public bool IsDuplicateSection { get; }
    public int DuplicateSectionRowIndex { get; }
    public int Order { get; }
    public bool IsIAPSection { get; }
    public List<ShopProductDataItem> ShopProductDataItems { get; } = [];
    public List<ShopProductRow> ShopProductRowList { get; } = [];

    public int UniqueCollectibleCardsInSectionAmount => ShopProductRowList.Sum(row => row.UniqueCollectibleCardsInRowAmount);
    public int CollectibleCardAmount => ShopProductRowList.Count(row => row.UniqueCollectibleCardsInRowAmount > 0);
    public int LevelUpOffersAmount => ShopProductRowList.Count(row => row.UniqueLevelUpOffersInRowAmount > 0);
    public int UniqueDiscountAmount => ShopProductRowList.Sum(row => row.UniqueDiscountsInRowAmount);
    public int DiscountAmount => ShopProductRowList.Count(row => row.UniqueDiscountsInRowAmount > 0);

    public string GetTabId() => string.IsNullOrEmpty(EventId) ? ShopViewModel.ShopTabName : EventId;

    private void AddProducts(string name)
    {
        var candidates = _ged.ShopProduct?.FindAll(
            product => product.Name == name && product.IsUnlocked(_player, _ged) && product.FitsGuild(_player, _ged, _pipeline.Time)) ?? [];
        // Of the level-up offers only one shows at a time.
        if (_levelUpSeen && candidates.Exists(product => product.IsLevelUpOffer))
            return;
        foreach (var candidate in candidates)
        {
            if (!TryGetOffer(candidate, out var product))
                continue;
            if (!product.HasExpired(_player, _pipeline.Time) && ShopProductController.IsProductValid(product, _purchaseManager))
                Place(product);
            else if (product.CostsInGameCurrency() && product.PriceAmount == 0)
                s_log.Error(() => $"ShopProduct {product.Name} is not labelled Free but has zero price!");
            _levelUpSeen |= product.IsLevelUpOffer;
        }
    }

    /// <summary>What stands in the product's place, if the player may have it.</summary>
    private bool TryGetOffer(ShopProduct candidate, [NotNullWhen(true)] out ShopProduct? product)
    {
        var shop = _player.ShopModelRef!.Ref!;
        product = shop.MaxPurchaseExceeded(candidate) ? shop.GetPurchaseCountExceededSubstitute(candidate, _player, _ged) : candidate;
        return product?.IsOfferedTo(_player, _ged, _pipeline.Time) == true;
    }

    private void Place(ShopProduct product)
    {
        var alone = product.Style is not (ShopSectionButtonStyle.Basic or ShopSectionButtonStyle.Free);
        var fits = alone ? _column == 0 && !IsDuplicateSection : _column < Columns;
        if (!fits)
        {
            if (alone && _levelUpSeen && product.IsLevelUpOffer)
                return;
            ShopProductRowList.Add(new ShopProductRow());
            _column = 0;
        }

        _column = alone ? Columns : _column + 1;
        var item = new ShopProductDataItem(product, ShopModelHelpers.GetGachas(_ged, product, _player.Level), IsActiveEventSection, EventId)
        {
            SectionRowIndex = (IsDuplicateSection ? DuplicateSectionRowIndex : 0) + ShopProductRowList.Count - 1,
        };
        ShopProductRowList[^1].ProductList.Add(item);
        ShopProductDataItems.Add(item);
    }
}
