namespace Ashmere.Map;

using Ashmere.Model.Map;
using Ashmere.States;
using Korvane.Sdk.Audio;
using Korvane.Sdk.Math;

// From the player's decision at a marker to the fight, or to the chest's content.
public sealed partial class MapController
{
    private readonly int _locationToleranceMeters = Ged.Instance.GetConfig<int>("Map.Location.ToleranceMeters");

    /// <summary>Waits for the region's permission.</summary>
    private Action? _startBait;

    /// <summary>A mission has begun, or a stash was opened.</summary>
    public event Action<MissionPoint>? MissionStarted;

    /// <summary>Whether the player has the energy for the mission and the weapon that he would take along. Tells him when he hasn't.</summary>
    public bool CheckEnergy(MissionPoint mission)
    {
        var cost = GetSubtype(mission).AmmoCost
            + Ged.Instance.Get<Weapon>(Owned(mission, mission.ForcedWeaponId) is { Length: > 0 } forced ? forced : Player.CurrentWeaponId!).AmmoCost;
        if (Player.GetItemAmount(CurrencyHelpers.Ammo) >= cost)
            return true;
        ShopUtil.OpenOutOfCurrencyPopup(CurrencyHelpers.Ammo, withGoShop: true);
        return false;
    }

    public void OpenInfested(MapMarker marker)
    {
        var point = marker.MissionPoint!;
        Start(point, new StartInfestedCommand(
            Player, point.Id, point.RegionId!, GetSubtype(point).Id, point.DerivedType, GetFlavor(point)?.Id, GetLevel(point), GetSubtype(point).PowerLevelDelta,
            point.Position.Longitude, point.Position.Latitude, point.OverrideLayoutId, GetStorylineUid(point),
            Owned(point, point.GetForcedCompanionId(0)), Owned(point, point.ForcedWeaponId)));
    }

    public void OpenEncounter(MapMarker marker)
    {
        var point = marker.MissionPoint!;
        if (IsWithinReach(marker))
            Start(point, new StartEncounterCommand(
                Player, point.Id, point.RegionId!, GetSubtype(point).Id, point.DerivedType, GetFlavor(point)?.Id, GetLevel(point), GetSubtype(point).PowerLevelDelta,
                point.Position.Longitude, point.Position.Latitude, point.OverrideLayoutId, GetStorylineUid(point),
                Owned(point, point.GetForcedCompanionId(0)), Owned(point, point.ForcedWeaponId)));
    }

    public void OpenHumanEnemies(MapMarker marker)
    {
        var point = marker.MissionPoint!;
        if (IsWithinReach(marker))
            Start(point, new StartHumanEnemiesMissionCommand(
                Player, point.Id, point.RegionId!, GetSubtype(point).Id, point.DerivedType, point.GetEffectiveHumanEnemyLayout(Ged.Instance, Player, Pipeline.Time)?.Id,
                GetLevel(point), GetSubtype(point).PowerLevelDelta, point.Position.Longitude, point.Position.Latitude, GetStorylineUid(point),
                point.IsStoryline ? point.ForcedCompanionsIds : null, Owned(point, point.ForcedWeaponId)));
    }

    /// <summary>Asks whether there is a place left at the bait, and goes there.</summary>
    public void OpenBait(MissionPoint mission, bool isPlayerFounder)
    {
        if (isPlayerFounder ? Player.GetItemAmount(CurrencyHelpers.Ammo) < Ged.Instance.GetConfig<int>("Bait.FounderEnergyCost") : !CheckEnergy(mission))
            return;
        PopupManager.Instance.CloseAll();
        if (_mapMarkerManager.GetRegionAt(mission.Position) is not { Region.Id: var regionId })
        {
            s_log.Warn(() => "Can't open bait, no region found");
            return;
        }

        SharedRegions.LoadSharedRegion(regionId, Player, region =>
        {
            BaitModel? bait = region?.Baits?.Find(bait => bait.Id == mission.Id);
            if (bait?.IsPlayerAllowedToPlay(Ged.Instance.GetConfig<int>("Bait.MaxPlayerAmount"), Pipeline.PublicId) != true)
                return;
            var brokerId = SharedRegions.GetSharedRegionBrokerId(regionId);
            _startBait = () => Go(mission, new StartBaitCommand(
                Player, mission.Id, mission.RegionId!, GetSubtype(mission).Id, GetFlavor(mission)?.Id, GetLevel(mission), GetSubtype(mission).PowerLevelDelta,
                mission.Position.Longitude, mission.Position.Latitude, brokerId, mission.StartTimestamp, bait, isPlayerFounder));
            Pipeline.ExecuteCommand(new AskPermissionToStartBaitCommand(Player, bait.Id!, brokerId));
        });
    }

    public void OpenStash(MissionPoint mission, MapMarker marker)
    {
        var subtype = GetSubtype(mission);
        if (marker is MapMissionMarker { IsInCooldown: true } || marker.IsLocked())
        {
            if (marker.IsLocked())
                TellLocked(mission);
            MinimizeSelection();
            return;
        }

        Pipeline.ExecuteCommand(new OpenStashCommand(
            Player, mission.Id, mission.RegionId!, subtype.Id, mission.DerivedType, GetLevel(mission), subtype.PowerLevelDelta, mission.Position.Longitude,
            mission.Position.Latitude));
        var doubled = Player.CurrentPerkTalents.OfType<MoreStashRewards>().FirstOrDefault()?.DoubledItems ?? [];
        Vector2 place = new(marker.ViewportPosition.X, marker.ViewportPosition.Y);
        var found = new AwardedRewardsProvider(Pipeline, Player, PlayerInfoController, Player.AwardedRewards.FindLast(reward => reward.Source == GachaSource.OpenStash));
        PopupManager.Instance.OpenHud<StashPopup>(popup => popup.Initialize(Pipeline, Player, PlayerInfoController, place, doubled, true, found));
        MissionStarted?.Invoke(mission);
        ClearSelection();
        AudioEventManager.Instance.PlayEvent("UI/CollectStash");
    }

    private void Start(MissionPoint point, ModelCommand command)
    {
        if (!CheckEnergy(point))
            return;
        PopupManager.Instance.CloseAll();
        Go(point, command);
    }

    private void Go(MissionPoint point, ModelCommand command)
    {
        Pipeline.ExecuteCommand(command);
        MissionStarted?.Invoke(point);
        // The first hour points at markers itself; later, whoever comes back finds the sheet open again.
        if (StoryManager.Instance.HasOngoingFTUE())
            ClearSelection();
        MapViewState.KeepMapVisibleOnExit = true;
        PopupManager.Instance.OpenHud<TransitionHUD>(curtain => curtain.Init(0, 2, 0, 2.5f));
        var session = MapState.GlobalState;
        if (point.IsStoryline && Player.Mission?.Ref.Tier == 1)
            session.DialogueData = DialogueData.CreateStory(Ged.Instance.StorylineLookup, Player);
        StateManager.Instance.ApplyStateTransition(session.DialogueData.IsValid ? "dialogue" : "combat");
    }

    /// <summary>The region has answered. A no leaves the player on the map.</summary>
    private void StartPermittedBait()
    {
        var start = _startBait;
        _startBait = null;
        if (!string.IsNullOrEmpty(Player.PendingBaitStartBaitId))
            start?.Invoke();
    }

    private bool IsWithinReach(MapMarker marker)
    {
        if (marker.IsInActivePlayerInteractionRange(_locationToleranceMeters))
            return true;
        CloseMapPopups();
        TellOutOfRange(marker);
        return false;
    }

    private MissionSubtype GetSubtype(MissionPoint point) => point.GetEffectiveMissionSubtype(Ged.Instance, Player, Pipeline.Time);

    private MissionFlavor? GetFlavor(MissionPoint point) => point.GetEffectiveMissionFlavor(Ged.Instance, Player, Pipeline.Time);

    private int GetLevel(MissionPoint point) => point.GetEffectiveCurrentMissionLevel(Player, Pipeline.Time);

    private static int GetStorylineUid(MissionPoint point) => point.IsStoryline ? point.StorylineMissionUid : -1;

    /// <summary>What the storyline asks for, if the player has it.</summary>
    private string Owned(MissionPoint point, string? itemId) => point.IsStoryline && Player.GetItemAmount(itemId) > 0 ? itemId! : "";
}
