namespace Ashmere.Map;

using Korvane.Sdk.UX.Globalization;

// The better the player's cards, the easier a mission: its sign tells it. What he may do decides which missions he sees.
public sealed partial class MapMarkerManager
{
    /// <summary>Many may change at once.</summary>
    private bool _areSignsOutdated, _haveFeaturesChanged;

    private void FollowPlayer()
    {
        Player.ItemAdded += OnItemChanged;
        Player.ItemUpgraded += OnItemChanged;
        Controller.Pipeline.OnCommandExecuted += OnCommandExecuted;
        GameFeatureManager.Instance.OnFeatureChange += OnFeatureChange;
        Localization.Instance.OnLanguageChanged += OnLanguageChanged;
    }

    private void UnfollowPlayer()
    {
        Player.ItemAdded -= OnItemChanged;
        Player.ItemUpgraded -= OnItemChanged;
        Controller.Pipeline.OnCommandExecuted -= OnCommandExecuted;
        GameFeatureManager.Instance?.OnFeatureChange -= OnFeatureChange;
        Localization.Instance.OnLanguageChanged -= OnLanguageChanged;
    }

    private void OnItemChanged(ItemModel item) => _areSignsOutdated = true;

    private void OnCommandExecuted(IModelCommand command) =>
        _areSignsOutdated |= command is SetHeroTeamCommand or EquipWeaponCommand or EquipCompanionCommand;

    private void OnFeatureChange() => _haveFeaturesChanged = true;

    /// <summary>Some signs bear words.</summary>
    private void OnLanguageChanged(string language) => _areSignsOutdated = true;

    private void RefreshForPlayer()
    {
        if (!_areSignsOutdated && !_haveFeaturesChanged)
            return;
        foreach (var marker in NearbyMarkers)
        {
            if (_haveFeaturesChanged)
                marker.ManualFeatureVisibilityRefresh();
            else
                marker.RefreshContent();
        }

        _areSignsOutdated = _haveFeaturesChanged = false;
    }
}
