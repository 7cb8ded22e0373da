namespace Ashmere.Map;

using Ashmere.Map.Data;
using ObjectPool;

// What players built comes with the shared models of the regions around the player.
public sealed partial class MapMarkerManager
{
    private int _sharedRegionLoadDistance, _sharedRegionUnloadDistance;
    private long _sharedRegionUnloadDelay;
    private int _buildableLoads;

    /// <summary>Who comes back to the map may have travelled meanwhile.</summary>
    private bool _isSharedRegionCleanupPending;

    private float _allowedSafehouseDistance, _betterSafehouseSpotSearchDensity;

    /// <summary>Where the player is about to light a flare, if he is: then markers show what could be reached from there.</summary>
    public Vector3? PlacedFlare { get; private set; }

    private GuildController Guild => Controller.MapState.GlobalState.GuildController;

    private SharedRegionController SharedRegions => _sessionState.SharedRegionController!;

    public void OnPlacableBuildingMoved(Vector3 newPos)
    {
        var begins = PlacedFlare == null;
        PlacedFlare = newPos;
        if (begins)
            NearbyMarkers.ForEach(marker => marker.OnFlarePlacement());
    }

    public void ExitBuildablePlacementMode()
    {
        if (PlacedFlare == null)
            return;
        PlacedFlare = null;
        NearbyMarkers.ForEach(marker => marker.OnFlarePlacement());
    }

    protected override void OnDestroy() => Unfollow();

    private void Unfollow()
    {
        if (Controller == null)
            return;
        UnfollowPlayer();
        Controller.MissionStarted -= OnMissionStarted;
        SharedRegions.BuildableBuilt -= OnBuildableBuilt;
        Guild.RallyFlagsRefreshRequired -= OnRallyFlagsChanged;
    }

    private void InitStructures(Ged ged)
    {
        _sharedRegionLoadDistance = ged.GetConfig<int>("Map.Region.LoadDistance");
        _sharedRegionUnloadDistance = ged.GetConfig<int>("Map.Region.UnloadDistance");
        _sharedRegionUnloadDelay = ged.GetConfig<int>("Map.Region.UnloadDelaySeconds") * TimeSpan.MillisecondsPerSecond;
        _allowedSafehouseDistance = ged.GetConfig<int>("Safehouse.BetterSpotAllowedDistance");
        _betterSafehouseSpotSearchDensity = ged.GetConfig<int>("Safehouse.BetterSpotSearchDensity");
        SharedRegions.SetAllowLoad(_sharedRegionLoadDistance >= 0 && SocialHelpers.AreSharedRegionsEnabled(Player, ged));
        SharedRegions.BuildableBuilt += OnBuildableBuilt;
        Guild.RallyFlagsRefreshRequired += OnRallyFlagsChanged;
    }

    private void OnBuildableBuilt()
    {
        _visibleRegions.ForEach(ShowStructures);
        MoveMapMarkersAwayFromUserMarkers();
    }

    private void OnRallyFlagsChanged()
    {
        OnBuildableBuilt();
        PopupManager.Instance.Get<MapHUD>(hud => hud.AbilityMenu.RallyFlag.RefreshContent());
    }

    /// <summary>Those near the player come, and those that he left some time ago go.</summary>
    private void UpdateSharedRegions(GeoCoordinates location)
    {
        if (!SocialHelpers.AreSharedRegionsEnabled(Player, Ged.Instance))
            return;
        foreach (var region in _visibleRegions)
        {
            var distance = region.DistanceToEdge(location);
            if (distance <= _sharedRegionLoadDistance)
            {
                region.VisitedTime = Now;
                if (!region.IsSharedRegionLoaded)
                    LoadBuildables(region);
            }
            else if (region.IsSharedRegionLoaded && distance >= _sharedRegionUnloadDistance && region.VisitedTime < Now - _sharedRegionUnloadDelay)
            {
                UnloadBuildables(region);
            }
        }
    }

    private void LoadBuildables(RegionInfo region)
    {
        region.IsSharedRegionLoaded = true;
        _buildableLoads++;
        SharedRegionLoadState.State = SubsystemState.Working;
        SharedRegions.LoadSharedRegion(region.Region.Id, Player, shared =>
        {
            if (Owner.Destroyed)
                return;
            _buildableLoads--;
            Show(shared);
            DetermineLoadingReady();
        });

        void Show(SharedRegionModel? shared)
        {
            if (region.Owner.Destroyed || !region.IsSharedRegionLoaded)
                return;
            region.SharedRegion = shared;
            // Whoever goes on asks again.
            region.IsSharedRegionLoaded = shared != null;
            if (shared == null)
                return;
            var brokerId = SharedRegions.GetSharedRegionBrokerId(shared.Region);
            foreach (var old in shared.Safehouses.Where(safehouse => safehouse.EvacuationStartedTime < 1).ToList())
                Controller.Pipeline.ExecuteCommand(new ConvertSafehouseToNewEconomyCommand(brokerId, old));
            ShowStructures(region);
            MoveMapMarkersAwayFromUserMarkers();
        }
    }

    private void UnloadBuildables(RegionInfo region)
    {
        RemoveStructures(region, []);
        (region.SharedRegion, region.IsSharedRegionLoaded) = (null, false);
        SharedRegions.UnloadSharedRegion(region.Region.Id, Player);
    }

    /// <summary>Makes the map show what stands in a region now. What was there before stays as it is.</summary>
    private void ShowStructures(RegionInfo region)
    {
        var standing = new HashSet<string>();
        if (region.SharedRegion is { } shared)
        {
            var brokerId = SharedRegions.GetSharedRegionBrokerId(shared.Region);
            foreach (var safehouse in shared.Safehouses)
            {
                if (safehouse.GetEvacuationEnd(Ged.Instance) >= Now)
                    Show<MapMarkerSafehouse>(MapMarkerType.Safehouse, MapMarkerSafehouse.GetMarkerId(brokerId, safehouse.Id!), safehouse.Longitude, safehouse.Latitude,
                        marker => marker.Initialize(safehouse, brokerId, this));
            }

            foreach (var bait in shared.Baits ?? [])
            {
                // Two early kinds never had a sign, and still lie about in some regions.
                if (bait.ItemId is not ("BaitTiny" or "BaitSmall") && bait.BaitStartedTime + BaitHelpers.GetBaitDuration(Ged.Instance, bait.DifficultyLevel) >= Now)
                    Show<MapMarkerBait>(MapMarkerType.Bait, MapMarkerBait.GetMarkerId(brokerId, bait.Id!), bait.Longitude, bait.Latitude,
                        marker => marker.Initialize(bait, brokerId, this));
            }
        }

        foreach (var flag in Guild.GetRallyFlags())
        {
            if (flag.RegionId == region.Region.Id)
                Show<MapMarkerRallyFlag>(MapMarkerType.RallyFlag, MapMarkerRallyFlag.GetMarkerId(Player.GuildId, flag.Id), flag.Longitude, flag.Latitude,
                    marker => marker.Initialize(flag, Player.GuildId, this));
        }

        RemoveStructures(region, standing);

        void Show<T>(MapMarkerType type, string id, double longitude, double latitude, Action<T> initialize) where T : MapMarker
        {
            // An id that comes twice counts once.
            if (!standing.Add(id))
                return;
            if (MapMarkers.TryGetValue(id, out var known))
            {
                initialize((T)known);
                return;
            }

            var thing = PoolManager.PooledInstantiate(MapMarkerHelper.GetContent(type, null).MapMarkerTemplate, region.Transform, Activation.KeepDisabled);
            thing.Name = id;
            thing.Transform.Position = CoordinatesToWorldSpace!(new GeoCoordinates(longitude, latitude));
            var marker = thing.Get<T>()!;
            initialize(marker);
            Register(marker);
        }
    }

    private void RemoveStructures(RegionInfo region, HashSet<string> except)
    {
        foreach (var marker in region.Markers.Where(marker => marker is IPlayerStructure && !except.Contains(marker.MarkerId)).ToList())
            RemoveMarker(marker);
    }

    /// <summary>What players built stays where they put it. Missions make room for it, and for one another.</summary>
    private void MoveMapMarkersAwayFromUserMarkers()
    {
        foreach (var marker in MapMarkers.Values)
        {
            if (marker is not IPlayerStructure)
                MakeRoom(marker);
        }
    }

    private void MakeRoom(MapMarker mission)
    {
        if (TooCloseTo(mission) is { } blocker)
            MoveMapMarker(mission, blocker);
    }

    /// <summary>To the first free spot around what it is too close to. Without any it stays.</summary>
    private void MoveMapMarker(MapMarker marker, MapMarker blocker)
    {
        var before = marker.Transform.Position;
        for (float angle = 0; angle < 360; angle += _betterSafehouseSpotSearchDensity)
        {
            (var sin, var cos) = MathF.SinCos(float.DegreesToRadians(angle));
            marker.Transform.Position = blocker.Transform.Position + new Vector3(cos, 0, sin) * (_allowedSafehouseDistance + 1);
            if (TooCloseTo(marker) != null)
                continue;
            marker.MoveTo(marker.Transform.Position, WorldSpaceToCoordinates!(marker.Transform.Position));
            return;
        }

        marker.Transform.Position = before;
    }

    private MapMarker? TooCloseTo(MapMarker marker)
    {
        var place = marker.Transform.Position;
        foreach (var other in MapMarkers.Values)
        {
            if (other != marker && Vector3.Distance(place, other.Transform.Position) < _allowedSafehouseDistance)
                return other;
        }

        return null;
    }
}
