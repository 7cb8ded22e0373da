namespace Ashmere.UX;

using Ashmere.Map;
using Ashmere.UX.ViewModel;
using Korvane.Sdk.Iap;
using Korvane.Sdk.UX.Globalization;

/// <summary>One product: on the trader's shelves, in a promotion, and before it is bought.</summary>
public sealed partial class ShopProductViewModel : ViewModelBase
{
    private readonly CommandPipeline _pipeline;
    private readonly PlayerModel _player;
    private readonly IPurchaseManager? _purchaseManager;
    private readonly ShopProductDataItem _item;
    private readonly EventCalendar? _event;
    private readonly PromoItem? _promoItem;
    private ShopItemModel? _record;
    private Gacha_DropItem? _singleContent;
    private ItemModel? _eventToken;
    private Action? _headerClick;

    public ShopProductViewModel(
        CommandPipeline pipeline, PlayerModel player, IPurchaseManager? purchaseManager, ShopProductDataItem item, PromoItem? promoItem)
    {
        (_pipeline, _player, _purchaseManager, _item, _promoItem) = (pipeline, player, purchaseManager, item, promoItem);
        if (item.IsEventProduct && !string.IsNullOrEmpty(item.EventId))
            _event = Ged.Instance.Get<EventCalendar>(item.EventId);
        if (Definition.Style is not (ShopSectionButtonStyle.Info or ShopSectionButtonStyle.Loading))
            RefreshShopProductData(item.GachaList);
    }

    public int ColumnIndex { get; set; }

    /// <summary>Whether it isn't on offer any more.</summary>
    public bool CanBeRemoved { get; set; }

    public bool IsNewProduct { get; set; }

    /// <summary>What it may hold consists of cards alone, so that their odds can be told.</summary>
    public bool ShowDropRates { get; set; }

    /// <summary>What it holds grows with the player.</summary>
    public List<Gacha> Gachas { get; private set; } = [];

    /// <summary>One for each card that is certainly in it.</summary>
    public List<ItemViewModel> CollectableCards { get; } = [];

    public ShopProduct Definition => _item.ShopProduct;
    public string ItemId => Definition.Id;
    public bool IsEventProduct => _item.IsEventProduct;

    public long Now => _pipeline.Time;

    public PromoItem? GetPromoItem() => _promoItem;

    public void SetHeaderClickAction(Action? action) => _headerClick = action;

    public override void Event(string action, object? target, MviBindingBase? sender)
    {
        if (action == "HeaderClick")
            _headerClick?.Invoke();
        else if (action == "InfoButtonClicked" && FindNewsOfEvent() is { } news)
            PopupManager.Instance.Open<NewsArticle>(PopupManager.OpenFlags.SortOnTop, popup => popup.InitEvent(news));
    }

    public void RefreshShopProductData(List<Gacha> gachas)
    {
        Gachas = gachas;
        _record = _player.ShopModelRef?.Ref?.GetShopItemModel(ItemId);
        var cards = new List<ItemViewModel>();
        foreach (var gacha in Gachas)
        {
            if (gacha is { DropItem: [var only], Amount: 0 } && Definition.Content?.Count == 1 && gacha.Loot is not { Count: > 0 })
                _singleContent = only;
            foreach (var drop in gacha.DropItem ?? [])
            {
                if (drop.Item.Category == ItemCategory.Collectible)
                    cards.Add(GetOrCreateItemViewModel(drop));
            }
        }

        CollectableCards.RemoveAll(card => !cards.Contains(card));
    }

    public TimeSpan GetAvailableTimeSpan() => TimeSpan.FromMilliseconds(
        _record != null && Definition.TimeToPurchaseAfterUnlocked > 0 ? _record.UnlockTime + Definition.TimeToPurchaseAfterUnlocked * 1000 - Now
        : Definition.EndDate >= 1 ? Definition.EndDate - Now : 0);

    private NewsItem? FindNewsOfEvent() => string.IsNullOrEmpty(_item.EventId) ? null
        : StoryManager.Instance.GlobalState?.NewsItemController.NewsItems.FirstOrDefault(
            news => news.EventId == _item.EventId && news.startUnixTime <= Now && Now < news.endUnixTime);

    private ItemViewModel GetOrCreateItemViewModel(Gacha_DropItem drop)
    {
        var owned = _player.GetItem(drop.Item.Id);
        if (CollectableCards.Find(card => card.Id == drop.Item.Id) is { } known)
        {
            (known.Item.Amount, known.Item.Level) = (owned?.Amount ?? 0, owned?.Level ?? 1);
            known.ShopItem!.Amount = drop.Amount;
            return known;
        }

        // A copy: what shows here must never change the player's own.
        var item = new ItemModel { Id = drop.Item.Id, Amount = owned?.Amount ?? 0, Level = owned?.Level ?? 1 };
        var card = new ItemViewModel(_pipeline, item, _player, null, null, false, false, false) { ShopItem = new ItemModel { Id = drop.Item.Id, Amount = drop.Amount } };
        card.RarityIcon = ShopUtil.GetShopCardRarityIcon(card.Rarity);
        card.UpdateState(null, inInventory: true, allowOpenDetails: true);
        CollectableCards.Add(card);
        return card;
    }
}
