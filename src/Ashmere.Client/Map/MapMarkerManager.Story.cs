namespace Ashmere.Map;

using Ashmere.Map.Data;
using Ashmere.Model.Map;

// Lessons put missions of their own on the map: at a place that everyone plays at first, or around the player.
public sealed partial class MapMarkerManager
{
    /// <summary>In metres: so much farther may be what the player would rather play.</summary>
    private const float Detour = 300;

    private SceneObject? _customMissionContainer;
    private string? _loadedFakeLocation;

    /// <summary>The place where the player is instead of his own; null for none.</summary>
    public string? FakeLocationId
    {
        get;
        set
        {
            field = value;
            // Other missions belong to the next place, also when it is the same.
            _regionLocation = GeoCoordinates.Null;
        }
    }

    public bool HasFakeLocationLoaded() => _loadedFakeLocation != null;

    /// <summary>Around the player.</summary>
    public IEnumerable<SceneObject> LitLamps => _visibleRegions.SelectMany(region => region.LitLamps);

    /// <summary>The place of the story whose sign tells the way.</summary>
    public MapMarker? NextOfStory { get; private set; }

    /// <summary>
    /// Where the story goes on: a mission has several places, and the nearest counts, wherever the player looks. Rather than
    /// back to a lamp that burns already, it leads on to a dark one, and best to where the first stages are won.
    /// </summary>
    public MapMarker? FindNextOfStory()
    {
        MapMarkerStoryline? next = null;
        foreach (var marker in NearbyMarkers)
        {
            if (marker is MapMarkerStoryline lamp && lamp.MissionPoint.IsRevealed() && lamp.IsInteractable() && !lamp.IsLocked() && (next == null || GetWay(lamp) < GetWay(next)))
                next = lamp;
        }

        return next;

        static float GetWay(MapMarkerStoryline lamp) => lamp.DistanceFromPlayer + (lamp.IsHalfWon ? -Detour : lamp.IsLit ? Detour : 0);
    }

    /// <summary>The story goes on elsewhere from day to day. Its lamps stay, and show survivors the way home.</summary>
    private void ShowLitLamps(RegionInfo info)
    {
        foreach (var place in info.Region.DynamicMissionPoints.Where(point => MapMarkerStoryline.IsLitAt(point.Id)))
        {
            var lamp = World.Copy(MapAssetHolder.Instance.LitLamp, info.Transform);
            lamp.Get<LitLamp>()!.Init(place.Id, isDark: place.Id == Controller.SessionState.NewlyLitLamp);
            lamp.Transform.Position = CoordinatesToWorldSpace!(place.Position);
            info.LitLamps.Add(lamp);
        }
    }

    /// <summary>As he walks, it may be another one.</summary>
    private void FollowStory()
    {
        var next = FindNextOfStory();
        if (next == NextOfStory)
            return;
        var last = NextOfStory;
        NextOfStory = next;
        // It may have gone meanwhile, or wait to be revealed anew.
        if (last?.MissionPoint?.IsRevealed() == true && NearbyMarkers.Contains(last))
            last.RefreshContent();
        next?.RefreshContent();
    }

    /// <summary>Another chapter may show what the one before it has hidden.</summary>
    private void OnStoryEvent(GameEvent e, object? parameters)
    {
        if (e == GameEvent.StoryChapterChanged)
            OnFeatureChange();
    }

    /// <summary>A lesson that counts on what lies around asks for it anew.</summary>
    private void RefreshForLesson()
    {
        if (!Controller.MapState.MapLocationState || !StoryManager.Instance.IsRigged(RiggedFeature.TriggerMapMarkerRefresh))
            return;
        UpdateRegions(Controller.MapState.GameLocation);
        StoryManager.Instance.Event(GameEvent.ForceMarkerRefresh, null);
    }

    private void LoadFakeLocation(string fakeLocationId)
    {
        if (_loadedFakeLocation == fakeLocationId)
            return;
        CleanUp(null);
        var ged = Ged.Instance;
        var place = ged.Get<FakeLocation>(fakeLocationId);
        MapCamera.Zoom = (float)place.Zoom;
        MapCamera.SetHeadingMode(MapHeadingMode.LookAround);
        MapCamera.SetTargetHeading((float)place.Heading, animate: false);
        GeoCoordinates? played = null;
        var isTutorial = ged.GetFTUEConfig<string>("FTUE.FakeLocation.Categories").Contains(place.Category);
        foreach (var row in ged.Where<FakeLocationMarkers>(row => row.FakeLocationId == place.Id))
        {
            var placement = ged.Get<MissionPlacement>(row.MissionId);
            var point = new MissionPoint
            {
                Id = row.Id,
                RegionId = FakeLocation.RegionId,
                Position = new GeoCoordinates((double)row.Longitude, (double)row.Latitude),
                Type = Enum.Parse<MissionType>((placement.BaseType ?? placement).Id),
                TutorialMission = isTutorial,
                Level = row.Level,
                OverrideSubtypeId = NoneIfEmpty(row.OverrideSubtypeID),
                OverrideFlavorId = NoneIfEmpty(row.OverrideFlavorID),
                OverrideLayoutId = NoneIfEmpty(row.OverrideLayoutID),
                OverrideFinalGachaId = NoneIfEmpty(row.OverrideGachaID),
                OverrideIntermediateGachaId = NoneIfEmpty(row.OverrideIntermediateGachaId),
            };
            SpawnCustomMission(point);
            if (Player.VisitedMissions.ContainsKey(point.MissionKey))
                played = point.Position;
        }

        // Whoever comes back looks where he has been.
        if (played != null)
            Controller.LookAtMapMarker(played.Value, animate: true);
        _loadedFakeLocation = fakeLocationId;
        StoryManager.Instance.Event(GameEvent.OnFakeLocationLoaded, null);

        static string? NoneIfEmpty(string id) => string.IsNullOrEmpty(id) ? null : id;
    }

    /// <summary>Those of a running chapter, which says how far from the player they are, and in which direction he sees them.</summary>
    private void SpawnCustomMissions(GeoCoordinates location)
    {
        if (StoryManager.Instance.GetRigParameter(RiggedFeature.UseCustomMapMarkers) is not List<MissionPoint> points)
            return;
        foreach (var point in points.Where(point => !MapMarkers.ContainsKey(MapMissionMarker.GetMarkerId(point.Id))))
        {
            (var sin, var cos) = Math.SinCos((MapCamera.GetHeading() + point.CustomSpawnAngle) * Math.PI / 180);
            point.Position = location.AddMeters(point.CustomSpawnRange * sin, point.CustomSpawnRange * cos);
            SpawnCustomMission(point);
        }
    }

    private void SpawnCustomMission(MissionPoint point)
    {
        if (point.Type is not (MissionType.InfestedSite or MissionType.Stash or MissionType.Encounter))
            throw new NotImplementedException($"Unknown mission type: {point.Type}");
        point.PoiType = RegionSurvey.MadeUpPlace;
        CreateMissionMapMarker((_customMissionContainer ??= Owner.AddChild(new SceneObject("CustomMissionContainer"))).Transform, point);
    }
}
