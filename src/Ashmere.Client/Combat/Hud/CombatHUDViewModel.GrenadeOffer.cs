/*
 * Sells a bundle of throwables to a player who has none left, until the first shot.
 * InitGrenadeOffer runs once from the constructor and sets _grenadeShopProduct only if the whole
 * offer holds; while that is null, button and tooltip stay hidden. Event takes the taps: the first
 * opens the tooltip, the second buys. BuyGrenades then withdraws the offer, buys, equips, and
 * shows the reward.
 */
namespace Ashmere.UX;

using Ashmere.States;
using Korvane.Sdk.UX.Globalization;

// Who comes without anything to throw can buy some until the first shot.
public sealed partial class CombatHUDViewModel
{
    private ShopProduct? _grenadeShopProduct;
    /// <summary>
    /// The id of the bundle's first item, kept from the offer so that BuyGrenades can equip it.
    /// </summary>
    private string _soldThrowable = "";
    private bool _grenadePurchaseTooltipVisible;

    public bool ShowBuyGrenadesButton => _grenadeShopProduct != null && !_combatController.IsFirstShotFired;

    public bool ShowGrenadePurchaseTooltip => _grenadeShopProduct != null && _grenadePurchaseTooltipVisible;

    public string GrenadeBundlePrice => _grenadeShopProduct?.PriceAmount.ToString() ?? " ";

    public string GrenadeBundleAmount { get; private set; } = " ";

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        // The order of the cases makes the purchase take two taps. A tap with the tooltip open
        // buys only while the button may still be shown, so not after the first shot.
        if (action == "DismissBuyConfirm")
            _grenadePurchaseTooltipVisible = false;
        else if (action == "BuyGrenades" && !_grenadePurchaseTooltipVisible)
            _grenadePurchaseTooltipVisible = true;
        else if (action == "BuyGrenades" && ShowBuyGrenadesButton)
            BuyGrenades(_grenadeShopProduct!, sender);
    }

    private void InitGrenadeOffer()
    {
        var ged = Ged.Instance;
        var product = ged.ShopProduct?.Find(row => row.Id == ged.GetConfig<string>("Combat.PreCombatGrenadeBundleProductId"));
        var bundle = ged.Gacha?.Find(row => row.Name == product?.Content?.FirstOrDefault()?.GachaName);
        // A missing product, bundle or content, or an item the player's inventory doesn't know,
        // means no offer. Only the first item of the bundle counts for icon and amount.
        if (product == null || bundle?.DropItem is not { Count: > 0 } content || !CanBuy(product) || _player.GetItem(content[0].Item.Id) == null)
            return;
        (_grenadeShopProduct, _soldThrowable) = (product, content[0].Item.Id);
        // The empty jar may be another one.
        ThrowableIcon = SpriteDefinitions.Instance.GetIcon(_soldThrowable);
        GrenadeBundleAmount = Localization.Instance.GetText("CombatHUD.BuyGrenades.GrenadeAmount", content[0].Amount);
    }

    /// <summary>The shop refuses what it doesn't offer, and a refused command would end the session.</summary>
    private bool CanBuy(ShopProduct product) =>
        _player.GetCurrentThrowableItem() is { Amount: 0 }
        && FeatureUnlock.IsEnabled(_player, Ged.Instance, GameFeature.UnlockShop)
        && _player.ShopModelRef?.Ref is { } shop && !shop.MaxPurchaseExceeded(product)
        && !product.HasExpired(_player, _pipeline.Time) && product.IsOfferedTo(_player, Ged.Instance, _pipeline.Time) && _player.CanAfford(Ged.Instance, product);

    /// <param name="button">Beside it lies what is thrown.</param>
    private void BuyGrenades(ShopProduct product, MviBindingBase? button)
    {
        (_grenadeShopProduct, _grenadePurchaseTooltipVisible) = (null, false);
        var transaction = new ShopTransactionCommand();
        transaction.Initialize(_player, product.Id);
        _pipeline.ExecuteCommand(transaction);
        // Must follow the purchase, and is needed because the sold throwable can differ from the
        // one the player had chosen.
        _pipeline.ExecuteCommand(new EquipThrowableCommand(_player, _soldThrowable));
        PopupManager.Instance.GetFromCache<CombatHUD>()?.ThrowArea.Init(_player.GetCurrentThrowableItem());
        var playerInfo = StateManager.Instance?.GlobalState?.PlayerInfoController;
        // Searched from the end, so that the newest shop reward is found and not one from an
        // earlier purchase.
        var rewards = new AwardedRewardsProvider(_pipeline, _player, playerInfo, _player.AwardedRewards.FindLast(reward => reward.Source == GachaSource.ShopTransaction));
        Vector2 middle = new(0.5f), place = button == null ? middle
            : new CoordinateTransformations().GetViewportPoint(button.Owner.Rect(), button.Owner.GetAbove<Canvas>()!, 0.5f, 0.5f);
        // Distinct is needed because ToDictionary throws on a repeated key, and a bundle may hold
        // the same item twice.
        var places = rewards.PeekNextGacha().Items.Select(item => item.Id).Distinct().ToDictionary(id => id, _ => place);
        PopupManager.Instance.OpenHud<StashPopup>(popup => popup.InitializeWithPredifinedParticleSinks(
            _pipeline, _player, playerInfo, middle, places, [], interactive: false, rewards));
    }
}
