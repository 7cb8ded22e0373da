using Ashmere.Client.Services;
using Ashmere.Map;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX;

/// <summary>The paper map, which brings back what was cleared around the player.</summary>
public sealed class FarhavenMapViewModel(PlayerController playerController, MapController mapController) : ViewModelBase
{
    public bool IsTooltipOpen { get; set; }

    public bool HasFarhavenMaps => UsesLeft > 0;

    public int UsesLeft => playerController.InventoryLookup.FarhavenMapAmount;

    public bool ShouldShowResetButton => IsActive && HasFarhavenMaps;

    public string DescriptionText => HasFarhavenMaps
        ? Localization.Instance.GetText("FarhavenMap.Description.Ready")
        : Localization.Instance.GetText("FarhavenMap.Description.AllUsed");

    public string ButtonText => HasFarhavenMaps ? Localization.Instance.GetText("FarhavenMap.Button.Use") : "";

    /// <summary>Nothing is left to do here, but there was.</summary>
    public bool ShowGlow =>
        HasFarhavenMaps && mapController.HasMarkersInRange() && !mapController.HasReachableContent() && mapController.HasResetableMissionsInCooldown();

    public bool HasFreeUse => HasFarhavenMaps && !playerController.Player.Checkpoints.IsPassed(Checkpoint.FarhavenMapTutorialCompleted);

    private bool IsActive => playerController.IsFarhavenMapActive(Ged.Instance);
}
