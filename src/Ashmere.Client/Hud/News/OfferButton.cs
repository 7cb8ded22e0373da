using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.States;
using Ashmere.UX.Popup;
using Korvane.Engine;

namespace Ashmere.UX;

/// <summary>Leads from the map straight to what the trader recommends, and hides while that is nothing.</summary>
public sealed class OfferButton : SceneComponent
{
    private const double c_refreshSeconds = 1;

    private GlobalState? _globalState;
    private double _nextRefresh;

    /// <summary>What is tapped.</summary>
    public required SceneObject Content { get; set; }

    /// <summary>Shows until the player has looked at it.</summary>
    public required SceneObject Badge { get; set; }

    public void Initialize(GlobalState globalState) => _globalState = globalState;

    public void OnClick()
    {
        if (_globalState is not { Player: { } player } || FindOffer() is not { } promo)
            return;
        ShopProductDataItem item = ShopHelpers.GetShopProductById(promo.ShopProductId!)!;
        ShopHelpers.ShopProductController.ShopViewModel.LastSelectedShopItemViewportPosition = ShopViewModel.DetermineQuickPurchaseSpawnPosition(Content);
        var product = new ShopProductViewModel(_globalState.Pipeline, player, _globalState.PurchaseManager, item, promo);
        ShopUtil.OpenPopup<ShopGachaConfirmationPopup>(popup =>
            popup.SetContent(_globalState.Pipeline, player, product, item.ShopProduct, ShopHelpers.ShopProductController.OnPurchase, promo.Id));
        _globalState.PromoItemController.MarkAsSeen(promo.Id);
        _nextRefresh = 0;
    }

    protected override void OnFrame()
    {
        if (_globalState == null || World.Clock.UnscaledTime < _nextRefresh)
            return;
        _nextRefresh = World.Clock.UnscaledTime + c_refreshSeconds;
        PromoItem? promo = FindOffer();
        Content.Active = promo != null;
        Badge.Active = promo != null && !_globalState.PromoItemController.HasSeenPromo(promo.Id);
    }

    private PromoItem? FindOffer()
    {
        PlayerModel player = _globalState!.Player!;
        long now = _globalState.Pipeline.Time;
        return _globalState.PromoItemController.PromoItems
            .Where(item => item.StartUnixTime <= now && now < item.EndUnixTime && item.PlayerMinLevel <= player.Level && player.Level <= item.PlayerMaxLevel
                && item.ShopProductId != null && ShopHelpers.GetShopProductById(item.ShopProductId) != null)
            .MaxBy(item => item.SortingPriority);
    }
}
