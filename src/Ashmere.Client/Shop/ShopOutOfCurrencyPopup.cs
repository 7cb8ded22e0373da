namespace Ashmere.UX.Popup;

using Ashmere.States;
using Korvane.Sdk.UX.Globalization;

/// <summary>Something is missing: what it is, and where there is more.</summary>
public sealed class ShopOutOfCurrencyPopup : PopupBase
{
    private Action<ShopProduct>? _onBuyMore;
    private Action? _onGoShop;
    private ShopProduct? _product;

    /// <summary>What is missing; empty for the price of a product.</summary>
    public string ItemId { get; private set; } = "";

    public UiText MessageText { get; set; } = null!;
    public UiImage ProductImage { get; set; } = null!;
    public UiButton LeftButton { get; set; } = null!;

    /// <summary>Leads to more of it.</summary>
    public UiButton RightButton { get; set; } = null!;

    /// <summary>Takes the place of both when there is no way to more.</summary>
    public UiButton OnlyButton { get; set; } = null!;

    public void SetContent(ShopProduct product, Action<ShopProduct>? onBuyMore)
    {
        (_product, _onBuyMore, _onGoShop, ItemId) = (product, onBuyMore, null, "");
        MessageText.Text = ShopUtil.GetOutOfText(product.PriceCurrency);
        ProductImage.Sprite = SpriteDefinitions.Instance.GetIcon(product.PriceCurrency);
        ShowWay(onBuyMore != null, OnBuyMoreButton);
    }

    /// <inheritdoc cref="ShopUtil.OpenOutOfCurrencyPopup(string,bool,string?,Action?)"/>
    public void SetContent(string itemId, bool goShopOnBuyMore, string? outOfCurrencyCustomText, Action? onGoShopButtonClick)
    {
        (ItemId, _onGoShop) = (itemId, onGoShopButtonClick);
        MessageText.Text = outOfCurrencyCustomText ?? TextHelpers.JoinSentences(ShopUtil.GetOutOfText(itemId), GetHint(itemId));
        ProductImage.Sprite = SpriteDefinitions.Instance.GetIcon(itemId);
        // Beginners run out of things before the trader has unpacked.
        var isShopOpen = StoryManager.Instance.Player == null || MapHUD.IsOpen(GameFeature.NavigateToShop);
        ShowWay(goShopOnBuyMore && isShopOpen, OnGoShopButton);
    }

    public void OnGoShopButton()
    {
        PopupManager.Instance.Close(this);
        MapHUD.Leave("shop");
        ShopUtil.AimAt(ItemId);
        _onGoShop?.Invoke();
    }

    public void OnBuyMoreButton()
    {
        if (StoryManager.Instance.Player?.StoryProgress.ChapterId == "CardUpgradeContextTutorial")
            StoryManager.Instance.EndOfStory(true);
        PopupManager.Instance.Close(this);
        _onBuyMore?.Invoke(_product!);
    }

    public void OnOkButton() => PopupManager.Instance.Close(this);

    public void OnCloseButton() => PopupManager.Instance.Close(this);

    private void ShowWay(bool shown, Action action)
    {
        LeftButton.Owner.Active = RightButton.Owner.Active = shown;
        OnlyButton.Owner.Active = !shown;
        RightButton.Clicked.Clear();
        RightButton.Clicked.Listen(action);
    }

    private static string GetHint(string itemId)
    {
        var textId = itemId switch
        {
            CurrencyHelpers.MedPack or CurrencyHelpers.Ammo => "Shop.InstructionClearStashes",
            CurrencyHelpers.SoftCurrency => "Shop.InstructionPlayMissions",
            FreeRoamController.Fuel => "Shop.GetMoreFreeRoamFuel",
            _ => null,
        };
        return textId == null ? "" : Localization.Instance.GetText(textId);
    }
}
