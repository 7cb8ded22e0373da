namespace Ashmere.UX;

using Ashmere.Map;
using Korvane.Sdk.UX.Globalization;

/// <summary>What the player has to put up around him.</summary>
public sealed class ContextMenuViewModel(PlayerController playerController, MapController controller, FarhavenMapViewModel farhavenMap, ContextMenu contextMenu)
    : ViewModelBase
{
    private bool _isRallyFlagTooltipOpen;

    public FarhavenMapViewModel FarhavenMap { get; } = farhavenMap;

    public string BaitCount => Inventory.BaitAmount.ToString();

    public string RallyFlagCount => Inventory.RallyFlagAmount.ToString();

    public bool IsBaitButtonActive => Inventory.BaitAmount > 0 && controller.AreRegionsLoaded();

    public bool IsRallyFlagButtonActive => Inventory.RallyFlagAmount > 0 && controller.AreRegionsLoaded();

    public bool IsSafehouseButtonActive => controller.AreRegionsLoaded();

    /// <summary>What opens them, in a few words; empty for what is open.</summary>
    public string SafehouseNote => GetNote(GameFeature.Safehouse);

    public string BaitNote => GetNote(GameFeature.BaitPlayable);

    /// <summary>Without a guild nobody would see one, but before that there are none.</summary>
    public string RallyFlagNote => GetNote(GameFeature.RallyFlag) is { Length: > 0 } level ? level
        : controller.IsPlayerInGuild ? "" : Localization.Instance.GetText("RallyFlag.NeedsGuild");

    /// <summary>Lessons keep some of it closed for a moment.</summary>
    public bool IsSafehouseOpen => SafehouseNote.Length == 0 && IsEnabled(GameFeature.Safehouse);

    public bool IsBaitOpen => BaitNote.Length == 0 && IsEnabled(GameFeature.BaitPlayable);

    public bool IsRallyFlagOpen => RallyFlagNote.Length == 0 && IsBackpackOpen;

    public bool IsBackpackOpen => IsEnabled(GameFeature.NavigateToConsumablesInventory);

    public bool IsMapOpen => IsEnabled(GameFeature.FarhavenButtonActive) && FarhavenMap.HasFarhavenMaps;

    /// <summary>Who has just joined a guild can't call it at once.</summary>
    public long FlareSocialCooldownTimeLeft => RallyFlagsViewModel.GetCooldownLeft(playerController.Player, controller.Pipeline.Time);

    public string FlareSocialCooldownTimeLeftFormatted => DateTimeHelpers.LocalizeTime(FlareSocialCooldownTimeLeft);

    public bool IsFlareSocialCooldownActive => controller.IsPlayerInGuild && Inventory.RallyFlagAmount > 0 && FlareSocialCooldownTimeLeft > 0;

    public bool IsRallyFlagTooltipOpen
    {
        get => IsFlareSocialCooldownActive && _isRallyFlagTooltipOpen;
        set => _isRallyFlagTooltipOpen = value;
    }

    private InventoryLookup Inventory => playerController.InventoryLookup;

    private static bool IsEnabled(GameFeature feature) => GameFeatureManager.Instance.IsEnabled(feature, tutorialOverrides: true);

    private static string GetNote(GameFeature feature) =>
        GameFeatureManager.Instance.IsEnabled(feature, tutorialOverrides: false)
            ? "" : Localization.Instance.GetText("Feature.OpensAtLevel", MapHUD.GetOpeningLevel(feature));

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        base.Event(action, item, sender);
        if (action == "FarhavenMapUseButtonClicked")
            contextMenu.OnFarhavenMapUseClicked();
    }
}
