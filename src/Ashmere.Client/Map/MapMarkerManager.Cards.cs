using Ashmere.Model;
using Korvane.Sdk.ModelFramework;

namespace Ashmere.Map;

// The better the player's cards, the easier a mission: its sign tells it.
public sealed partial class MapMarkerManager
{
    /// <summary>Many cards may change at once.</summary>
    private bool _haveCardsChanged;

    private void FollowCards()
    {
        Player.ItemAdded += OnItemChanged;
        Player.ItemUpgraded += OnItemChanged;
        Controller.Pipeline.OnCommandExecuted += OnCommandExecuted;
    }

    private void UnfollowCards()
    {
        Player.ItemAdded -= OnItemChanged;
        Player.ItemUpgraded -= OnItemChanged;
        Controller.Pipeline.OnCommandExecuted -= OnCommandExecuted;
    }

    private void OnItemChanged(ItemModel item) => _haveCardsChanged = true;

    private void OnCommandExecuted(IModelCommand command) =>
        _haveCardsChanged |= command is SetHeroTeamCommand or EquipWeaponCommand or EquipCompanionCommand;

    private void RefreshForCards()
    {
        if (!_haveCardsChanged)
            return;
        _haveCardsChanged = false;
        foreach (MapMarker marker in NearbyMarkers)
            marker.RefreshContent();
    }
}
