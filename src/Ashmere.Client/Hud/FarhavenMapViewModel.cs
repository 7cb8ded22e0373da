namespace Ashmere.UX;

using Ashmere.Map;

/// <summary>The paper map, which brings back what was cleared around the player.</summary>
public sealed class FarhavenMapViewModel(PlayerController playerController, MapController mapController) : ViewModelBase
{
    public bool IsTooltipOpen { get; set; }

    public bool HasFarhavenMaps => UsesLeft > 0;

    public int UsesLeft => playerController.InventoryLookup.FarhavenMapAmount;

    public bool IsFarhavenMapPurchasesAvailable => ShopHelpers.GetShopProductsByItemId(InventoryLookup.FarhavenMapId).Count > 0;

    public bool ShouldSuggestShop => IsActive && !HasFarhavenMaps && IsFarhavenMapPurchasesAvailable;

    public bool ShouldShowResetButton => IsActive && (HasFarhavenMaps || ShouldSuggestShop);

    public string DescriptionText => ShouldSuggestShop ? Localization.Instance.GetText("FarhavenMap.Description.Advertisement")
        : HasFarhavenMaps ? Localization.Instance.GetText("FarhavenMap.Description.Ready")
        : !FeatureUnlock.IsEnabled(playerController.Player, Ged.Instance, GameFeature.FarhavenMap)
            ? Localization.Instance.GetText("FarhavenMap.Description.FromLevel", MapHUD.GetOpeningLevel(GameFeature.FarhavenMap))
        : Localization.Instance.GetText("FarhavenMap.Description.AllUsed");

    public string ButtonText => ShouldSuggestShop ? Localization.Instance.GetText("FarhavenMap.Button.Shop")
        : HasFarhavenMaps ? Localization.Instance.GetText("FarhavenMap.Button.Use")
        : "";

    /// <summary>Nothing is left to do here, but there was.</summary>
    public bool ShowGlow =>
        HasFarhavenMaps && mapController.HasMarkersInRange() && !mapController.HasReachableContent() && mapController.HasResetableMissionsInCooldown();

    public bool HasFreeUse => HasFarhavenMaps && !playerController.Player.Checkpoints.IsPassed(Checkpoint.FarhavenMapTutorialCompleted);

    private bool IsActive => playerController.IsFarhavenMapActive(Ged.Instance);
}
