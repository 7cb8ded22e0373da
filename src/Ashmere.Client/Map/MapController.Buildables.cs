namespace Ashmere.Map;

using Korvane.Sdk.Audio;
using Korvane.Sdk.UX.Globalization;

// What players put on the map, and what they bring to it.
public sealed partial class MapController
{
    private const float SecondsToLook = 1.5f;

    private BuildablePlacementController? _buildableController;
    private Action? _endUpgrade;

    /// <summary>Where the avatar stands in the scene.</summary>
    public Vector3 GetAvatarPosition => _viewRoot.Center.Transform.Position;

    /// <summary>What a finger may lead over the map now.</summary>
    public BuildablePlacementView? PlacedBuildable => _buildableController?.View;

    private SharedRegionController SharedRegions => SessionState.SharedRegionController!;

    /// <summary>Lets the player find a place for something that he has.</summary>
    public void ChooseBuildableForBuilding(ItemModel buildableItemModel, Action? onCancelBuilding)
    {
        _buildableController?.CancelBuildableBuilding();
        _buildableController = new BuildablePlacementController(buildableItemModel);
        _buildableController.Initialize(_mapCamera, Player, this, _mapMarkerManager, onCancelBuilding);
    }

    /// <summary>False when nothing was built: the region isn't known, or what stands in it hasn't arrived.</summary>
    public bool BuildBuildable(Vector3 position, string itemId, out Action? onBuilt)
    {
        onBuilt = null;
        var place = _mapMarkerManager.WorldSpaceToCoordinates!(position);
        if (_mapMarkerManager.GetRegionAt(place) is not { Region.Id: var regionId })
        {
            s_log.Warn(() => "Can't build here, no region found");
            return false;
        }

        SharedRegionModel? region = null;
        SharedRegions.LoadSharedRegion(regionId, Player, loaded => region = loaded);
        if (region == null)
            return false;
        var brokerId = SharedRegions.GetSharedRegionBrokerId(regionId);
        switch (Ged.Instance.Get<Item>(itemId).Type)
        {
            case ItemType.Bait:
                Pipeline.ExecuteCommand(new BuildBaitToRegionCommand(
                    Player, brokerId, region.RollingBaitId + 1, place.Latitude, place.Longitude, itemId, StoryManager.Instance.IsRigged(RiggedFeature.TutorialBait)));
                return true;
            case ItemType.Blueprint:
                var isFree = StoryManager.Instance.IsSafehouseFree(Player, itemId);
                Pipeline.ExecuteCommand(new BuildSafehouseToRegionCommand(Player, brokerId, place.Latitude, place.Longitude, itemId, isFree));
                AudioEventManager.Instance.PlayEvent("UI/Build");
                StoryManager.Instance.MarkCheckpoint(Checkpoint.SafehouseTutorialCompleted);
                if (!StoryManager.Instance.IsRigged(RiggedFeature.TutorialSafehouse))
                    onBuilt = () => _mapMarkerManager.StartRoutine(TellFounder());
                return true;
            case ItemType.RallyFlag:
                _mapMarkerManager.GetClosestMapNameTo(place, position, out var name, out var locality);
                if (name.Length == 0)
                    name = Localization.Instance.GetText("RallyFlag.DefaultRallyFlagName");
                Pipeline.ExecuteCommand(new BuildRallyFlagForGuildCommand(Player, place.Latitude, place.Longitude, itemId)
                {
                    RegionCellId = regionId, DisplayName = name, DisplayLocality = locality,
                });
                onBuilt = () => WriteToGuild(RallyFlagModel.GetFullDisplayName(name, locality));
                return true;
            default:
                return false;
        }
    }

    /// <summary>Pays for the survivors that a safehouse still needs. False when that isn't possible now.</summary>
    public bool UpgradeSafehouse(SafehouseModel safehouse, Guid regionId, int targetLevel)
    {
        if (SessionState.UpgradeSafehouseExecutePending || SharedRegions.GetSharedRegion(regionId) is not { } region)
            return false;
        SessionState.UpgradeSafehouseExecutePending = true;
        _endUpgrade = () =>
        {
            Pipeline.UnregisterOnSharedCommandExecuted(region, OnExecuted);
            (SessionState.UpgradeSafehouseExecutePending, _endUpgrade) = (false, null);
        };
        Pipeline.RegisterOnSharedCommandExecuted(region, OnExecuted);
        GetContributors(safehouse, contributors =>
        {
            // Meanwhile somebody may have brought the last survivor, or the player spent his gems: then there is nothing to pay for.
            if (safehouse.Level >= targetLevel
                || Player.GetItemAmount(CurrencyHelpers.HardCurrency) < UpgradeSafehouseWithHCCommand.GetCost(Ged.Instance.Get<SafehouseUpgrade>($"{safehouse.Level}"), safehouse))
            {
                _endUpgrade?.Invoke();
                return;
            }

            Pipeline.ExecuteCommand(new UpgradeSafehouseWithHCCommand(Player, regionId, safehouse, contributors, targetLevel));
            AudioEventManager.Instance.PlayEvent("UI/Build");
        });
        return true;

        void OnExecuted(Guid senderId, ISharedCommand command)
        {
            if (command is TryUpgradeSafehouseWithHCSharedCommand upgrade && upgrade.SafehouseId == safehouse.Id)
                _endUpgrade?.Invoke();
        }
    }

    /// <summary>Brings the survivors who follow the player into a safehouse.</summary>
    public void LeaveRescueesTo(SafehouseModel safehouse, Guid regionId, Action? onFinished)
    {
        if (SessionState.LeaveRescueesExecutePending)
            return;
        SessionState.LeaveRescueesExecutePending = true;
        GetContributors(safehouse, contributors =>
        {
            SessionState.LeaveRescueesExecutePending = false;
            var before = Player.GetCurrentRescueeCount();
            Pipeline.ExecuteCommand(new LeaveRescueesCommand(Player, regionId, safehouse, contributors));
            AudioEventManager.Instance.PlayEvent("UI/MoveIn");
            // As many walk in as the house has taken.
            _viewRoot.RescueeManager.UseRescuees(
                before - Player.GetCurrentRescueeCount(), _mapMarkerManager.CoordinatesToWorldSpace!(new GeoCoordinates(safehouse.Longitude, safehouse.Latitude)));
            onFinished?.Invoke();
        });
    }

    private void GetContributors(SafehouseModel safehouse, Action<List<PlayerInbox>> callback) => PlayerInfoController.GetPlayerInfos(
        safehouse.GetCurrentContributorIds(), (_, infos) => callback([.. infos.Select(info => new PlayerInbox(info.PlayerId, info.InboxId))]));

    /// <summary>Once the player has seen it grow.</summary>
    private static IEnumerator TellFounder()
    {
        yield return Wait.Seconds(SecondsToLook);
        var bonus = (int)(Ged.Instance.Get<SafehouseUpgrade>("1").InboxFounderBonus * 100);
        PopupManager.Instance.Open<WarningPopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Initialize(
            Localization.Instance.GetText("Safehouse.BecameFounderPopup.Title"),
            Localization.Instance.GetText("Safehouse.BecameFounderPopup.Message", bonus),
            Localization.Instance.GetText("Safehouse.BecameFounderPopup.ButtonText"), null, null, null, true, null));
    }
}
