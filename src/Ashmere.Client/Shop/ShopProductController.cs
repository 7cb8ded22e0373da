namespace Ashmere.UX;

using System.Text;
using Korvane.Sdk.Core;
using Korvane.Sdk.Iap;

/// <summary>The trader's catalogue: what is offered to the player now, and how it is bought.</summary>
public sealed partial class ShopProductController
{
    private readonly CommandPipeline _pipeline;
    private readonly PlayerModel _player;
    private IPurchaseManager? _purchaseManager;
    private bool _isRefreshPending;

    public ShopProductController(
        CommandPipeline pipeline, PlayerModel playerModel, IPurchaseManager purchaseManager, bool purchaseManagerInitialized,
        PlayerInfoController? playerInfoController)
    {
        ShopHelpers.ShopProductController = this;
        (_pipeline, _player) = (pipeline, playerModel);
        if (purchaseManagerInitialized)
            _purchaseManager = purchaseManager;
        else
            purchaseManager.Initialized += () => _purchaseManager = purchaseManager;

        // Offers are bought from the map, too.
        purchaseManager.PurchaseFailed += OnPurchaseFailed;
        playerModel.LevelChanged += OnPlayerLevelChanged;
        playerModel.Checkpoints.OnCheckpointAdded += OnCheckpointAdded;
        ShopViewModel = new ShopViewModel(pipeline, playerModel, purchaseManager, purchaseManagerInitialized, playerInfoController, this);
    }

    public ShopViewModel ShopViewModel { get; }

    /// <summary>In the order in which they show.</summary>
    public List<ShopProductSection> SectionList { get; } = [];

    /// <summary>The products of all sections.</summary>
    public List<ShopProductDataItem> ShopProductDataItemList { get; } = [];

    /// <summary>What was bought last still shows, and nothing else can be bought.</summary>
    public bool RewardsPending { get; set; }

    public int LevelUpOfferAmount => SectionList.Count(section => section.LevelUpOffersAmount > 0);
    public int CollectibleCardAmount => SectionList.Sum(section => section.CollectibleCardAmount);
    public int DiscountAmount => SectionList.Sum(section => section.DiscountAmount);
    public int UniqueCollectibleCardAmount => SectionList.Sum(section => section.UniqueCollectibleCardsInSectionAmount);
    public int UniqueDiscountAmount => SectionList.Sum(section => section.UniqueDiscountAmount);
    public int ProductRows => SectionList.Sum(section => section.ShopProductRowList.Count);

    /// <summary>Whether somebody could ask for the price of the product.</summary>
    public static bool IsProductValid(ShopProduct product, IPurchaseManager? purchaseManager) => product.PriceCurrency == CurrencyHelpers.Iap
        ? purchaseManager?.HasProduct(product.IapId) == true
        : !product.CostsInGameCurrency() || product.PriceAmount != 0;

    public void Uninitialize()
    {
        _player.LevelChanged -= OnPlayerLevelChanged;
        _player.Checkpoints.OnCheckpointAdded -= OnCheckpointAdded;
    }

    public void RefreshShopData()
    {
        if (PopupManager.Instance.IsOpen<ShopPopup>())
            ShopViewModel.RefreshSections();
        else
            ShopViewModel.RebuildShop();
    }

    public void OnPlayerLevelChanged(ushort newLevel) => RefreshLater();

    public void OnCheckpointAdded(string checkpoint) => RefreshLater();

    /// <summary>Brings offers and limits up to date, and lays out what is open.</summary>
    public void Rebuild()
    {
        _pipeline.ExecuteCommand(new UpdateUserRelativeCampaignsCommand(_player));
        _pipeline.ExecuteCommand(new RefreshShopModelCommand(_player));
        SectionList.Clear();
        ShopProductDataItemList.Clear();
        var rows = new Dictionary<string, int>();
        foreach (var data in Ged.Instance.GetShopSections(_player, _pipeline.Time))
        {
            var key = data.SectionId + data.EventId;
            var isDuplicate = rows.TryGetValue(key, out var before);
            var section = new ShopProductSection(_pipeline, Ged.Instance, _player, _purchaseManager, data, isDuplicate, isDuplicate ? before : -1);
            if (section.ProductCount < 1)
                continue;
            rows[key] = before + section.ShopProductRowList.Count;
            SectionList.Add(section);
            ShopProductDataItemList.AddRange(section.ShopProductDataItems);
        }
    }

    public void DumpDebug()
    {
        var text = new StringBuilder($"Sections: {SectionList.Count}\nUniqueCollectibleCards: {UniqueCollectibleCardAmount}\n")
            .Append($"CollectibleCards: {CollectibleCardAmount}\nLevelUpOffers: {LevelUpOfferAmount}\n")
            .Append($"UniqueDiscounts: {UniqueDiscountAmount}\nDiscounts: {DiscountAmount}\n");
        foreach (var section in SectionList)
        {
            text.Append($" Section {section.Id} with {section.ShopProductRowList.Count} rows and {section.ProductCount} products, ")
                .Append($"collectiblecards {section.CollectibleCardAmount}/{section.UniqueCollectibleCardsInSectionAmount}, ")
                .Append($"level up offers {section.LevelUpOffersAmount}, discounts {section.UniqueDiscountAmount}\n");
            foreach ((var i, var row) in section.ShopProductRowList.Index())
            {
                text.Append($"  Row[{i}] with {row.ProductList.Count} items, collectiblecards {row.UniqueCollectibleCardsInRowAmount}\n");
                foreach ((var j, var item) in row.ProductList.Index())
                {
                    text.Append($"   Product[{j}] {item.ShopProduct.Id} (IAP {item.ShopProduct.IapId}) with {item.GachaList.Count} gachas, ")
                        .Append($"collectiblecards {item.CollectibleCardAmount}\n");
                    foreach ((var k, var gacha) in item.GachaList.Index())
                        text.Append($"    Gacha{k} {gacha.Id}\n");
                }
            }

            text.Append('\n');
        }

        World.Current.Log.Info(text.ToString());
    }

    /// <summary>The player changes inside a command, and what follows here are commands themselves.</summary>
    private void RefreshLater()
    {
        if (_isRefreshPending)
            return;
        _isRefreshPending = true;
        FrameRoutineRunner.Instance.StartRoutine(RefreshNextFrame());
    }

    private IEnumerator RefreshNextFrame()
    {
        yield return null;
        _isRefreshPending = false;
        RefreshShopData();
    }
}
