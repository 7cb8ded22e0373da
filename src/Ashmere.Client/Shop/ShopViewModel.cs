namespace Ashmere.UX;

using Korvane.Sdk.Core;
using Korvane.Sdk.Iap;

/// <summary>
/// The whole shop as tabs, sections, rows and products. It changes in place, so that the screen keeps all that is still on
/// offer where it is.
/// </summary>
public sealed class ShopViewModel : ViewModelBase
{
    /// <summary>The tab of everything that belongs to no event.</summary>
    public const string ShopTabName = "Shop";

    private static readonly CoordinateTransformations s_places = new();

    private readonly CommandPipeline _pipeline;
    private readonly PlayerModel _player;
    private readonly PlayerInfoController? _playerInfoController;
    private readonly ShopProductController _controller;
    private IPurchaseManager? _purchaseManager;

    public ShopViewModel(
        CommandPipeline pipeline, PlayerModel player, IPurchaseManager purchaseManager, bool purchaseManagerInitialized,
        PlayerInfoController? playerInfoController, ShopProductController shopProductController)
    {
        (_pipeline, _player, _playerInfoController, _controller) = (pipeline, player, playerInfoController, shopProductController);
        if (purchaseManagerInitialized)
            _purchaseManager = purchaseManager;
        else
            purchaseManager.Initialized += () =>
            {
                _purchaseManager = purchaseManager;
                RefreshSections();
            };
        RefreshSections();
    }

    /// <summary>In the order in which they were first made.</summary>
    public List<ShopTabItem> ShopTabItems { get; } = [];

    public string ActiveShopTabId { get; private set; } = ShopTabName;

    /// <summary>From where what was bought flies up, as shares of the screen.</summary>
    public Vector2 LastSelectedShopItemViewportPosition { get; set; }

    public Action<List<ShopTabItem>>? UpdateShopTabsCallback { get; set; }

    public long LastModelChangedTime { get; private set; }

    /// <summary>The sections of the tab that shows.</summary>
    public List<ShopSectionViewModel> Sections => ShopTabItems.Find(tab => tab.IsActive)?.Sections ?? [];

    public static bool IsIapItem(ShopProduct product) => ShopProductController.IsIapItem(product);

    public static Guid GetProductId(ShopProduct product) => ShopProductController.GetProductId(product);

    public static bool HasCurrencyIcon(ShopProduct product) => ShopUtil.GetCurrencyIcon(product.PriceCurrency) != null;

    /// <summary>The middle of something on a canvas, as shares of the screen.</summary>
    public static Vector2 DetermineQuickPurchaseSpawnPosition(SceneObject uiElement) =>
        uiElement is UiNode && uiElement.GetAbove<Canvas>() is { } canvas
            ? s_places.GetViewportPoint(uiElement.Rect(), canvas, 0.5f, 0.5f)
            : new Vector2(0.5f);

    public ShopProductController GetShopProductController() => _controller;

    public void RefreshSections()
    {
        RebuildShop();
        ShopTabItems.ForEach(tab => tab.SortSections());
        RemoveWhatIsGone();
        foreach (var row in GetRows())
            row.SortColumns();
        ChangeShopTab(ActiveShopTabId);
        UpdateShopTabsCallback?.Invoke(ShopTabItems);
        MarkDirty();
        LastModelChangedTime = _pipeline.Time;
    }

    /// <summary>Reads the catalogue anew. What has gone stays until the next <see cref="RefreshSections"/>.</summary>
    public void RebuildShop()
    {
        _controller.Rebuild();
        foreach (var tab in ShopTabItems)
        {
            tab.CanBeRemoved = true;
            foreach (var section in tab.Sections)
            {
                section.CanBeRemoved = true;
                foreach (var row in section.Rows)
                {
                    row.CanBeRemoved = true;
                    row.Products.ForEach(product => product.CanBeRemoved = true);
                }
            }
        }

        foreach (var data in _controller.SectionList)
        {
            var section = GetOrAddSection(data);
            foreach (var row in data.ShopProductRowList)
                row.ProductList.ForEach(item => KeepOrAddProduct(section, row, item));
        }
    }

    public void ChangeShopTab(string tabId)
    {
        ActiveShopTabId = ShopTabItems.Exists(tab => tab.TabId == tabId) ? tabId : ShopTabName;
        ShopTabItems.ForEach(tab => tab.IsActive = tab.TabId == ActiveShopTabId);
        MarkDirty();
    }

    public bool HasChangedAt(long time) => time >= 1 && time < _pipeline.Time && LastModelChangedTime < time;

    /// <summary>When what is on offer next changes by itself, in Unix milliseconds; 0 for never.</summary>
    public long GetNextModelChangeTime()
    {
        long now = _pipeline.Time, next = long.MaxValue;
        foreach (var section in ShopTabItems.SelectMany(tab => tab.Sections))
        {
            foreach (var product in section.Rows.SelectMany(row => row.Products).Select(product => product.Definition))
            {
                Consider(product.EndDate, 0);
                Consider(product.OpenDate, now);
                Consider(section.ProductSectionData.ValidTo, 0);
                if (_player.ShopModelRef!.Ref!.GetShopItemModel(product.Id) is { } record)
                    Consider(record.UnlockTime + product.TimeToPurchaseAfterUnlocked * 1000, now);
            }
        }

        return next == long.MaxValue ? 0 : next;

        void Consider(long time, long after)
        {
            if (time > after && time < next)
                next = time;
        }
    }

    public void InitializeScrollers() => ShopTabItems.ForEach(tab => tab.ScrollOnOpen = true);

    /// <summary>A single thing that needs no ceremony flies to its counter; everything else comes in its chest.</summary>
    public void ShowRewards(IRewardProvider rewardProvider)
    {
        if (GameFeatureManager.Instance.IsEnabled(GameFeature.QuickPurchases, false)
            && rewardProvider.GetGachaCount() == 1
            && rewardProvider.PeekNextGacha() is { Items: [var only] }
            && Ged.Instance.Get<Item>(only.Id).Category is ItemCategory.Currency or ItemCategory.Consumable)
        {
            FrameRoutineRunner.Instance.StartRoutine(ShowQuickReward(rewardProvider));
            return;
        }

        PopupManager.Instance.Open<RewardPopup>(popup =>
        {
            var type = rewardProvider.IsIAPProvider() ? RewardPopupType.IAP : RewardPopupType.Basic;
            popup.Initialize(_pipeline, _player, EndRewards, type, collectAllRewards: false, UnclaimedRewards.IsBought);
            // Whoever has just bought something wants to see it.
            popup.OpenOnArrival();
        });
    }

    public ShopProductViewModel? GetShopProductViewModel(ShopProduct shopProduct) =>
        GetRows().Select(row => row.Products.Find(product => product.ItemId == shopProduct.Id)).LastOrDefault(product => product != null);

    public string GetShopSectionId(ShopProductViewModel shopProductViewModel) =>
        ShopTabItems.SelectMany(tab => tab.Sections)
            .FirstOrDefault(section => section.Rows.Exists(row => row.Products.Contains(shopProductViewModel)))?.Id ?? "";

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (item is not ShopProductViewModel product || _controller.RewardsPending)
            return;
        product.Event(action, item, sender);
        if (action != "ItemClicked")
            return;
        if (string.IsNullOrEmpty(product.ItemId))
            throw new InvalidOperationException("A product without an id can't be bought.");
        LastSelectedShopItemViewportPosition = new Vector2(0.5f);
        _controller.HandlePurchase(product.Definition);
    }

    /// <summary>Writes all that is shown into the log.</summary>
    public void PrintHierarchy()
    {
        var log = World.Current.Log;
        log.Warning("ALL SECTIONS: " + string.Join(", ", _controller.SectionList.Select(section => section.Id)));
        foreach (var tab in ShopTabItems)
        {
            log.Warning("ShopTab: " + tab.TabId);
            foreach (var section in tab.Sections)
            {
                log.Warning("Section: " + section.Id);
                foreach (var row in section.Rows)
                {
                    log.Warning($"Row: {row.RowIndex}");
                    row.Products.ForEach(product => log.Warning("Product: " + product.ItemId));
                }
            }
        }
    }

    private IEnumerable<ShopProductRowViewModel> GetRows() => ShopTabItems.SelectMany(tab => tab.Sections).SelectMany(section => section.Rows);

    private ShopSectionViewModel GetOrAddSection(ShopProductSection data)
    {
        ShopTabItem? tab = ShopTabItems.Find(tab => tab.TabId == data.GetTabId());
        if (tab == null)
            ShopTabItems.Add(tab = new ShopTabItem(data.GetTabId(), data.EventHookEndDate, data.EventShopEndDate));
        tab.CanBeRemoved = false;
        ShopSectionViewModel? section = tab.Sections.Find(section => section.Id == data.Id);
        if (section == null)
            tab.Sections.Add(section = new ShopSectionViewModel(data, _pipeline));
        (section.CanBeRemoved, section.ProductSectionData) = (false, data);
        return section;
    }

    private void KeepOrAddProduct(ShopSectionViewModel section, ShopProductRow data, ShopProductDataItem item)
    {
        ShopProductRowViewModel? row = section.Rows.Find(row => row.RowIndex == item.SectionRowIndex);
        if (row == null)
            section.Rows.Add(row = new ShopProductRowViewModel(data) { RowIndex = item.SectionRowIndex });
        row.CanBeRemoved = false;
        ShopProductViewModel? product = row.Products.Find(product => product.ItemId == item.ShopProduct.Id);
        if (product == null)
            row.Products.Add(new ShopProductViewModel(_pipeline, _player, _purchaseManager, item, null) { IsNewProduct = true, ColumnIndex = row.Products.Count });
        else
        {
            product.RefreshShopProductData(item.GachaList);
            (product.CanBeRemoved, product.IsNewProduct) = (false, false);
        }
    }

    private void RemoveWhatIsGone()
    {
        ShopTabItems.RemoveAll(tab => tab.CanBeRemoved);
        foreach (var tab in ShopTabItems)
        {
            tab.Sections.RemoveAll(section => section.CanBeRemoved);
            foreach (var section in tab.Sections)
            {
                section.Rows.RemoveAll(row => row.CanBeRemoved);
                section.Rows.ForEach(row => row.Products.RemoveAll(product => product.CanBeRemoved));
            }
        }
    }

    private IEnumerator ShowQuickReward(IRewardProvider rewardProvider)
    {
        var clock = World.Current.Clock;
        for (var end = clock.Time + Ged.Instance.GetConfig<float>("Shop.IAPPurchase.DelayInSecondsBeforeStashPopup"); clock.Time < end;)
            yield return null;
        // Whoever has left the shop meanwhile got it on the map.
        if (rewardProvider.GetGachaCount() == 0)
        {
            EndRewards();
            yield break;
        }

        PopupManager.Instance.OpenHud<StashPopup>(popup =>
        {
            popup.Initialize(_pipeline, _player, _playerInfoController, LastSelectedShopItemViewportPosition, [], interactive: false, rewardProvider);
            EndRewards();
        });
    }

    private void EndRewards()
    {
        RefreshSections();
        _controller.RewardsPending = false;
    }
}
