namespace Ashmere.Map;

using Ashmere.Map.Data;
using Ashmere.Model.Map;
using Ashmere.Model.Map.Dynamic;
using Korvane.Sdk.Core;
using Korvane.Sdk.Spatial;
using ObjectPool;

// Markers come and go with the regions around the player.
public sealed partial class MapMarkerManager
{
    private const int RegionLevel = 14;

    /// <summary>In metres: regions whose middle lies further away aren't there.</summary>
    private const double RegionReach = 2500;

    /// <summary>In metres: after that way it is time to look which regions are near.</summary>
    private const double Step = 10;

    private const long DynamicMissionsMs = 30_000;

    /// <summary>The regions that were asked for.</summary>
    private readonly HashSet<string> _loadedRegions = [];

    private readonly List<RegionInfo> _visibleRegions = [];
    private GeoCoordinates _regionLocation;
    private int _regionLoads;
    private long _nextDynamicMissions;
    private bool _hasToldPlaceIsClosed;

    /// <summary>The cell at a place with those around it.</summary>
    public static List<S2CellId> GetNeighbors(double lng, double lat)
    {
        var middle = GetS2CellId(lng, lat, RegionLevel);
        var place = new GeoCoordinates(lng, lat);
        return [.. middle.GetAllNeighbors().Prepend(middle).Distinct().Where(cell => Region.GetGeoCoordinates(cell).DistanceTo(place) <= RegionReach)];
    }

    public static S2CellId GetS2CellId(double lng, double lat, int level) => S2CellId.FromDegrees(lat, lng, level);

    public static string GetRegionId(double lng, double lat, int level) => GetS2CellId(lng, lat, level).ToToken();

    public RegionInfo? GetRegionAt(GeoCoordinates geoPos)
    {
        var cell = GetS2CellId(geoPos.Longitude, geoPos.Latitude, RegionLevel);
        return _visibleRegions.Find(region => region.Region.CellID == cell);
    }

    public bool IsUpdatingRegions() => _regionLoads > 0 || _buildableLoads > 0;

    public void OnLocationChanged(LocationServiceStatus status, GeoCoordinates location)
    {
        if (_regionLocation.IsNull() || _regionLocation.DistanceTo(location) >= Step || !MapMissionLoadState)
        {
            _regionLocation = location;
            UpdateRegions(location);
        }
    }

    /// <summary>Removes the regions that aren't in the list, or all.</summary>
    public void CleanUp(List<S2CellId>? validCells)
    {
        foreach (var region in _visibleRegions.Where(region => validCells?.Contains(region.Region.CellID) != true).ToList())
        {
            _visibleRegions.Remove(region);
            _loadedRegions.Remove(region.Region.Id);
            foreach (var marker in region.Markers.ToList())
                DestroyMarker(marker);
            if (region.IsSharedRegionLoaded && (validCells != null || Ged.Instance.GetConfig<bool>("UnloadSharedModelsOnEnterCombat")))
                SharedRegions.UnloadSharedRegion(region.Region.Id, Player);
            region.Owner.Destroy();
        }

        if (validCells != null)
            return;
        MapMarkers.Values.ToList().ForEach(DestroyMarker);
        _loadedRegions.Clear();
        _loadedFakeLocation = null;
    }

    /// <summary>Who stays at a place sees the missions of the day come and go there.</summary>
    private void UpdateDynamicMissions()
    {
        if (Now < _nextDynamicMissions)
            return;
        _nextDynamicMissions = Now + DynamicMissionsMs;
        foreach (var region in _visibleRegions)
        {
            foreach (var marker in region.Markers.OfType<MapMissionMarker>().ToList())
            {
                if (marker.MissionPoint.Dynamic && marker.MissionPoint.GetDynamicTimeLeft(Now) < TimeSpan.Zero)
                    RemoveMarker(marker);
            }

            var known = _updateList.Count;
            ShowDynamicMissions(region);
            // Meanwhile somebody may have built where they belong.
            _updateList[known..].ForEach(id => MakeRoom(MapMarkers[id]));
            ShowStructures(region);
        }
    }

    private void UpdateRegions(GeoCoordinates location)
    {
        // Whoever was there before the first of the two was known has only the second.
        if ((Player.Checkpoints.IsPassed(Checkpoint.FirstTimeLocation) || Player.Checkpoints.IsPassed(Checkpoint.TutorialIntroCompleted))
            && !PlayableAreaValidator.IsPointInPlayableArea(location.Longitude, location.Latitude, Ged.Instance))
        {
            TellPlaceIsClosed();
            return;
        }

        if (_hasToldPlaceIsClosed)
            Reopen();
        if (FakeLocationId != null)
        {
            LoadFakeLocation(FakeLocationId);
        }
        // No lesson empties the streets: one that comes after a restart finds them as they were.
        else if (GameFeatureManager.Instance.IsEnabled(GameFeature.UseRealMapMarkers, false))
        {
            if (_loadedFakeLocation != null)
                CleanUp(null);
            if (_isSharedRegionCleanupPending)
                SharedRegions.CleanupSharedRegions(location, _sharedRegionUnloadDistance, Player);
            _isSharedRegionCleanupPending = false;
            var cells = GetNeighbors(location.Longitude, location.Latitude);
            cells.Sort((a, b) => Region.GetGeoCoordinates(a).DistanceTo(location).CompareTo(Region.GetGeoCoordinates(b).DistanceTo(location)));
            var missing = cells.FindAll(cell => _loadedRegions.Add(cell.ToToken()));
            _regionLoads += missing.Count;
            missing.ForEach(Request);
            if (missing.Count > 0)
                CleanUp(cells);
            if (_regionLoads > 0)
                MapMissionLoadState.State = SubsystemState.Working;
        }

        SpawnCustomMissions(location);
        UpdateSharedRegions(location);
        DetermineLoadingReady();
    }

    private void TellPlaceIsClosed()
    {
        if (_hasToldPlaceIsClosed)
            return;
        _hasToldPlaceIsClosed = true;
        PopupManager.Instance.Open<GeoblockingPopup>(
            PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.CloseOthers | PopupManager.OpenFlags.ForceKeepOpen,
            popup =>
            {
                popup.Initialize(Controller.Pipeline, Player);
                PopupManager.Instance.CloseHud<MapHUD>(null);
            });
    }

    /// <summary>The player has come to where he may play.</summary>
    private void Reopen()
    {
        _hasToldPlaceIsClosed = false;
        PopupManager.Instance.Close<GeoblockingPopup>();
        PopupManager.Instance.OpenHud<MapHUD>(null);
    }

    private void Request(S2CellId cell)
    {
        RegionProvider.GetRegion(
            cell, Ged.Instance, _sessionState.DatasetManifest!, _sessionState.MissionPointBlacklist, FrameRoutineRunner.Instance,
            region => Answer(() =>
            {
                OnRegionLoaded(region);
                UpdateSharedRegions(_regionLocation);
            }),
            // Who comes by again asks again.
            () => Answer(() => _loadedRegions.Remove(cell.ToToken())));

        void Answer(Action answer)
        {
            if (Owner.Destroyed)
                return;
            _regionLoads--;
            answer();
            DetermineLoadingReady();
        }
    }

    private void OnRegionLoaded(Region region)
    {
        // The player may have gone on meanwhile.
        if (!_loadedRegions.Contains(region.Id) || _visibleRegions.Exists(info => info.Region == region))
            return;
        Controller.Pipeline.ExecuteCommand(new VisitRegionCommand(Player, region.Id));
        var info = Owner.AddChild(new SceneObject("Region " + region.Id)).Add(new RegionInfo { Region = region });
        _visibleRegions.Add(info);

        var counts = new Dictionary<MissionType, int>();
        foreach (var point in region.MissionPoints)
        {
            point.TypeIndex = Count(counts, point.Type);
            point.RegionId = region.Id;
            CreateMissionMapMarker(info.Transform, point);
        }

        ShowLitLamps(info);
        ShowDynamicMissions(info);
    }

    private void ShowDynamicMissions(RegionInfo info)
    {
        var region = info.Region;
        IEnumerable<MissionPoint> points;
        if (FeatureUnlock.IsEnabled(Player, Ged.Instance, GameFeature.DynamicMissionSchedule))
        {
            points = RegionScheduler.RetrieveScheduledMissionPoints(Ged.Instance, Player, region, Now);
        }
        else
        {
            var counts = new Dictionary<MissionType, int>();
            foreach (var point in region.GetDynamicMissions(Ged.Instance, Now, false, Player))
                point.TypeIndex = Count(counts, point.Type);
            points = region.GetCurrentDynamicMissions(Ged.Instance, Now, Player);
        }

        foreach (var point in points)
        {
            point.RegionId = region.Id;
            CreateMissionMapMarker(info.Transform, point);
        }
    }

    private static int Count(Dictionary<MissionType, int> counts, MissionType type) => counts[type] = counts.GetValueOrDefault(type) + 1;

    private void CreateMissionMapMarker(Transform container, MissionPoint point)
    {
        var id = MapMissionMarker.GetMarkerId(point.Id);
        if (MapMarkers.ContainsKey(id))
            return;
        var type = MapMarkerHelper.GetMarkerType(point);
        if (type == MapMarkerType.None)
        {
            s_log.Error(() => $"The map shows no missions of type {point.Type}: {point.Id}");
            return;
        }

        var thing = PoolManager.PooledInstantiate(MapMarkerHelper.GetContent(type, point).MapMarkerTemplate, container, Activation.KeepDisabled);
        thing.Name = point.Id;
        thing.Transform.Position = CoordinatesToWorldSpace!(point.Position);
        var marker = thing.Get<MapMissionMarker>()!;
        marker.Initialize(point, type, this);
        Register(marker);
        marker.IsInCooldown = marker.IsCompleted();
        if (marker.IsCompleted())
            _markersInCooldown.Add(id);
        ReportPlace(point, isPresented: true);
    }

    /// <summary>Nobody else knows the places that the game has made up.</summary>
    private static void ReportPlace(MissionPoint point, bool isPresented)
    {
        if (point.PoiType != RegionSurvey.MadeUpPlace)
            World.Current.Use<OutsideServices>().Places?.ReportPlace(point.Id, point.DerivedType, isPresented);
    }
}
