namespace Ashmere.UX;

using Ashmere.States;

// Whatever the player asks for, he gets it, or hears why not.
public sealed partial class ContextMenu
{
    private PlayerModel Player => _playerController.Player;

    public void OnFarhavenMapUseClicked()
    {
        if (!IsOpen(GameFeature.FarhavenButtonActive))
            return;
        StoryManager.Instance.Event(GameEvent.FarhavenMapUsed, null);
        if (_viewModel!.FarhavenMap.ShouldSuggestShop)
        {
            StateManager.Instance.ApplyStateTransition("shop");
            PopupManager.Instance.Get<ShopPopup>(shop => shop.SetShopSectionToAutoScroll("Shop", "SectionConsumables"));
        }
        else if (_viewModel.FarhavenMap.HasFarhavenMaps)
            _controller!.ActivateFarhavenMapReset();
        Minimize();
    }

    private void OpenSafehouseMenu()
    {
        // A plan may come before the map shows any house.
        if (!IsEnabled(GameFeature.Safehouse))
            TellHowToUnlock(GameFeature.Safehouse);
        else if (MayBuild("Build"))
            OpenSelection(ItemType.Blueprint);
    }

    private void OpenRallyFlagMenu()
    {
        if (!IsOpen(GameFeature.NavigateToConsumablesInventory))
            return;
        if (SocialHelpers.AreSharedRegionsEnabled(Player, Ged.Instance) && !SocialHelpers.AreGuildsEnabled(Player, Ged.Instance))
            TellIsDisabled(FeatureDisabledPopupMode.Social);
        else if (!MayBuild("Rally"))
            return;
        else if (!GameFeatureManager.Instance.IsEnabled(GameFeature.RallyFlag, tutorialOverrides: false))
            TellHowToUnlock(GameFeature.RallyFlag);
        else if (!_controller!.IsPlayerInGuild)
            PostNote("RallyFlag.NoGuild");
        else if (_viewModel!.IsFlareSocialCooldownActive)
            ToggleRallyFlagTooltip();
        else if (_viewModel.IsRallyFlagButtonActive)
            BuildBuildable(InventoryLookup.RallyFlagId);
        else
            PostNote("RallyFlag.NoRallyFlags");
    }

    private void OpenBaitMenu()
    {
        if (!IsEnabled(GameFeature.BaitPlayable))
            TellHowToUnlock(GameFeature.BaitPlayable);
        else if (!MayBuild("Bait"))
            return;
        else
            ChooseBait(_playerController.FilterItemsWith(Ged.Instance, ItemType.Bait).FindAll(bait => bait.Amount > 0));
    }

    private void ChooseBait(List<ItemModel> baits)
    {
        if (baits is [])
            Warn("Bait.NoBaitsTitle", ShopHelpers.GetShopProductsByItemId(CurrencyHelpers.Bait).Count > 0 ? "Bait.NoBaitsDescription" : "Shop.LookIntoChests");
        else if (baits is [var only])
            BuildBuildable(only.Id);
        else
            OpenSelection(ItemType.Bait);
    }

    private void OpenSelection(ItemType kind)
    {
        Hide();
        PopupManager.Instance.Open<BuildableSelectionPopup>(popup => popup.Initialize(_playerController, _controller, _controller!.Pipeline, kind));
    }

    private void OpenBackpack()
    {
        if (!IsOpen(GameFeature.NavigateToConsumablesInventory))
            return;
        Hide();
        PopupManager.Instance.Open<BackpackPopup>(
            PopupManager.OpenFlags.SortOnTop, popup => popup.Initialize(_playerController, _controller, _controller!.Pipeline));
    }

    private void OnFarhavenMapButtonClicked()
    {
        if (!IsOpen(GameFeature.FarhavenButtonActive))
            return;
        if (_viewModel!.FarhavenMap.IsTooltipOpen)
            CloseFarhavenMapTooltip();
        else
            OpenFarhavenMapTooltip();
        _viewModel.MarkDirty();
    }

    /// <summary>False for what a lesson keeps closed; the player hears what comes first.</summary>
    private static bool IsOpen(GameFeature feature)
    {
        var isOpen = IsEnabled(feature);
        if (!isOpen)
            LessonGuide.Refuse();
        return isOpen;
    }

    /// <summary>False when the map can't take anything new now; the player knows why.</summary>
    private bool MayBuild(string what)
    {
        if (!SocialHelpers.AreSharedRegionsEnabled(Player, Ged.Instance))
            TellIsDisabled(FeatureDisabledPopupMode.SharedRegion);
        else if (!_controller!.AreRegionsLoaded())
            Warn("MapHud.ContextMenu.Button." + what, "MessageFeed.HeavyTraffic.Alert");
        else
            return true;
        return false;
    }

    private void BuildBuildable(string id)
    {
        Minimize();
        StoryManager.Instance.Event(GameEvent.BuildablePlacementStarted, null);
        if (_playerController.InventoryLookup.GetItem(id) is { Amount: > 0 } item)
            _controller!.ChooseBuildableForBuilding(item, null);
    }

    private void OpenFarhavenMapTooltip()
    {
        StoryManager.Instance.Event(GameEvent.FarhavenMapTooltipOpened, null);
        _viewModel!.FarhavenMap.IsTooltipOpen = true;
        _viewModel.IsRallyFlagTooltipOpen = false;
    }

    private void CloseFarhavenMapTooltip()
    {
        StoryManager.Instance.Event(GameEvent.FarhavenMapTooltipClosed, null);
        _viewModel!.FarhavenMap.IsTooltipOpen = false;
        _viewModel.MarkDirty();
    }

    private void ToggleRallyFlagTooltip()
    {
        _viewModel!.IsRallyFlagTooltipOpen = !_viewModel.IsRallyFlagTooltipOpen;
        CloseFarhavenMapTooltip();
    }

    private void TellIsDisabled(FeatureDisabledPopupMode mode) => PopupManager.Instance.Open<FeatureDisabledPopup>(
        PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Init(mode, Player, true, null));

    private static void Warn(string title, string message) => PopupManager.Instance.Open<WarningPopup>(
        popup => popup.Initialize(GetText(title), GetText(message), true));

    private static void TellHowToUnlock(GameFeature feature) =>
        PostNote(GameFeatureManager.GetFeatureNameText(feature), GameFeatureManager.GetHowToUnlockText(feature));

    private static void PostNote(string textId) => PostNote(GetText(textId + "Title"), GetText(textId + "Description"));

    private static void PostNote(string title, string text) =>
        PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => popup.TopFeed.PostFeatureLockedMessage(title, text));

    private static string GetText(string id) => Localization.Instance.GetText(id);
}
