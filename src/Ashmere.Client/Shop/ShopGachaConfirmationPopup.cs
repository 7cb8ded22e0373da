namespace Ashmere.UX.Popup;

/// <summary>What a product holds, before the player buys it.</summary>
public sealed class ShopGachaConfirmationPopup : PopupBase
{
    private const int UpdateMs = 1000;

    private PlayerModel _player = null!;
    private CommandPipeline _pipeline = null!;
    private ShopProduct _product = null!;
    private string? _promoItemId;
    private Action<ShopProduct>? _onPurchase;

    public MviController Controller { get; set; } = null!;

    public void SetContent(
        CommandPipeline pipeline, PlayerModel playerModel, ShopProductViewModel viewModel, ShopProduct shopProduct, Action<ShopProduct>? onPurchase, string? promoItemId)
    {
        (_pipeline, _player, _product, _onPurchase, _promoItemId) = (pipeline, playerModel, shopProduct, onPurchase, promoItemId);
        Controller.Bind(new ShopConfirmationViewModel(viewModel, playerModel)).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, UpdateMs);
    }

    /// <summary>Escape is an answer to the question what to buy, a thumb at the telephone's edge is not.</summary>
    public override bool TakeBackButton() => World.Use<AndroidBridge>().Activity is not DesktopActivity;

    public override void OnOpen()
    {
        base.OnOpen();
        StoryManager.Instance.Event(GameEvent.OnEnterShopProductDetails, null);
    }

    public override Dictionary<string, string> GetPopupInfo()
    {
        var info = base.GetPopupInfo();
        info["shopproduct_id"] = _product?.Id ?? "";
        info["promoitem_id"] = _promoItemId ?? "";
        return info;
    }

    public int GetInventoryamount(string itemId) => _player.GetItemAmount(itemId);

    public void OnPurchaseButton()
    {
        // Closing takes a moment, in which nothing is bought again.
        if (State != PopupState.Open || !PopupManager.Instance.IsOpen(this) || _product.HasExpired(_player, _pipeline.Time)
            || !_product.IsOfferedTo(_player, Ged.Instance, _pipeline.Time))
            return;
        if (!_player.CanAfford(Ged.Instance, _product))
        {
            ShopUtil.OpenOutOfCurrencyPopup(_product, _player);
            return;
        }

        StoryManager.Instance.Event(GameEvent.OnShopGachaConfirmationPopupPurchase, null);
        PopupManager.Instance.Close(this);
        _onPurchase?.Invoke(_product);
    }

    public void OnCloseButton()
    {
        if (StoryManager.Instance.GetRigParameter(RiggedFeature.AllowTravelOnlyToShopProduct)?.Equals(_product.Id) == true)
            LessonGuide.Refuse();
        else
            PopupManager.Instance.Close(this);
    }

    public void OnDropRatesButton() => ShopUtil.OpenPopup<DropRatesPopup>(popup =>
    {
        if (ShopModelHelpers.GetGachas(Ged.Instance, _product, _player.Level) is [var gacha, ..])
            popup.DisplayRates(gacha.Name, gacha.Level, _player);
        else
            popup.HideRates();
    });
}
