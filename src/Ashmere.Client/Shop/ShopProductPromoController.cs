namespace Ashmere.UX;

/// <summary>Sells what the map recommends. While it shows, it notices when an offer begins or ends.</summary>
public sealed class ShopProductPromoController : SceneComponent
{
    private long _nextChange;

    public UiButton Button { get; set; } = null!;

    public ShopProductViewModel? Product
    {
        get;
        set
        {
            field = value;
            _nextChange = value == null ? 0 : Shop.GetNextModelChangeTime();
        }
    }

    private static ShopViewModel Shop => ShopHelpers.ShopProductController.ShopViewModel;

    private AshCarouselFeedController? Feed => Owner.GetAbove<AshCarouselFeedController>();

    protected override void OnStart() => Button.Clicked.Listen(OnClicked);

    protected override void OnFrame()
    {
        if (Product == null || !Shop.HasChangedAt(_nextChange))
            return;
        Shop.RefreshSections();
        _nextChange = Shop.GetNextModelChangeTime();
        Feed?.Refresh();
    }

    private void OnClicked()
    {
        Shop.LastSelectedShopItemViewportPosition = ShopViewModel.DetermineQuickPurchaseSpawnPosition(Button.Owner);
        ShopHelpers.ShopProductController.HandlePromotion(Product!, Feed!.OnPurchase);
    }
}
