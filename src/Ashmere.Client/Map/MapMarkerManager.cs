namespace Ashmere.Map;

using System.Diagnostics.CodeAnalysis;
using Korvane.Sdk.Logging;
using Korvane.Sdk.UX.Input;
using ObjectPool;

/// <summary>
/// Owns every marker on the map, and tells when those around the player are there. Markers come with their region, but only
/// those near the player are switched on.
/// </summary>
public sealed partial class MapMarkerManager : SceneComponent
{
    /// <summary>Of so many markers a frame finds out how far away they are.</summary>
    private const int RefreshedAFrame = 20;

    /// <summary>In metres beyond a marker's own distance: it comes on before it is seen, and goes off a little later.</summary>
    private const float OnMargin = 100, OffMargin = 130;

    /// <summary>Of those who wait at a marker, in metres; and to which side of its middle they stand, in heights.</summary>
    private const float FigureHeight = 12, FiguresWidth = 0.7f;

    private const float MapReadyDelay = 1.5f;

    private static readonly ILog s_log = LogManager.GetLogger<MapMarkerManager>();

    private readonly List<string> _updateList = [];
    private readonly Dictionary<MissionType, MissionPlacement> _missionPlacements = [];
    private readonly List<(Vector2 Lower, Vector2 Upper)> _covers = [];
    private MapSessionState _sessionState = null!;
    private MapMarker? _touched;
    private float _mapReadyTimer;
    private int _refreshIndex;
    private FrameRoutine? _respawning;

    /// <summary>Part of the scene, as is the next one.</summary>
    public MapCamera MapCamera { get; set; } = null!;

    /// <summary>Holds the signs of all markers.</summary>
    public SceneObject MapHUDRoot { get; set; } = null!;

    public SubsystemInfo MapMissionLoadState { get; } = new(SubsystemState.Undefined);

    public SubsystemInfo SharedRegionLoadState { get; } = new(SubsystemState.Undefined);

    /// <summary>By their ids.</summary>
    public Dictionary<string, MapMarker> MapMarkers { get; } = [];

    /// <summary>Those that are switched on.</summary>
    public List<MapMarker> NearbyMarkers { get; } = [];

    /// <summary>After each frame, with those markers, once the missions are there.</summary>
    public event Action<List<MapMarker>>? NearbyMarkerActions;

    public Func<GeoCoordinates, Vector3>? CoordinatesToWorldSpace { get; set; }

    public Func<Vector3, GeoCoordinates>? WorldSpaceToCoordinates { get; set; }

    public MapController Controller { get; private set; } = null!;

    public PlayerController PlayerController { get; private set; } = null!;

    public PlayerSpeedController SpeedController { get; private set; } = null!;

    private PlayerModel Player => Controller.Player;

    private long Now => Controller.Pipeline.Time;

    public void Init(MapController controller, PlayerController playerController, MapSessionState mapSessionState, PlayerSpeedController speedController)
    {
        // The map outlives a fight, and whoever comes back brings a new controller.
        Unfollow();
        (Controller, PlayerController, _sessionState, SpeedController) = (controller, playerController, mapSessionState, speedController);
        controller.MissionStarted += OnMissionStarted;
        var ged = Ged.Instance;
        _farhavenScanDuration = ged.GetConfig<float>("FarhavenMap.VisualScanDuration");
        _farhavenScanDistance = ged.GetConfig<float>("FarhavenMap.VisualScanDistance");
        foreach (var type in Enum.GetValues<MissionType>())
        {
            if (ged.Find<MissionPlacement>(type.ToString()) is { } placement)
                _missionPlacements[type] = placement;
        }

        FollowPlayer();
        InitStructures(ged);
        InvalidateMapStates();
    }

    public void InvalidateMapStates()
    {
        MapMissionLoadState.State = SubsystemState.Undefined;
        SharedRegionLoadState.State = SubsystemState.Undefined;
    }

    public void ValidateLoadingReady() => DetermineLoadingReady();

    public MissionPlacement GetMissionProperties(MissionType type) => _missionPlacements[type];

    public bool TryGetMarker(string markerId, [NotNullWhen(true)] out MapMarker? marker) => MapMarkers.TryGetValue(markerId, out marker);

    /// <summary>The marker that a finger means: the one whose sign it touches first, or the nearest to it.</summary>
    public MapMarker? FindMarkerAt(Vector2 pixel)
    {
        MapMarker? read = null, touched = null;
        var nearest = float.MaxValue;
        foreach (var marker in NearbyMarkers)
        {
            if (!marker.IsInteractable() || !marker.OnScreen)
                continue;
            if (marker.HUD is { IsCovered: false } sign && sign.IsUnder(pixel) && !(read?.HUD?.Depth < sign.Depth))
                read = marker;
            if (read == null && MeasureMiss(marker, pixel) is { } distance && distance < nearest)
                (touched, nearest) = (marker, distance);
        }

        return read ?? touched;
    }

    /// <summary>Whether something can be read there, such as how long a mission rests.</summary>
    public bool IsSignAt(Vector2 pixel) => IsSignBetween(pixel, pixel);

    /// <param name="lower">The lower left corner, in pixels.</param>
    /// <param name="upper">The one across from it.</param>
    public bool IsSignBetween(Vector2 lower, Vector2 upper)
    {
        foreach (var marker in NearbyMarkers)
        {
            if (marker.OnScreen && marker.HUD?.IsUnder(lower, upper) == true)
                return true;
        }

        return false;
    }

    /// <summary>Hides the signs there for this frame, if the map shows.</summary>
    public void CoverSigns(Vector2 lower, Vector2 upper)
    {
        if (AtWork)
            _covers.Add((lower, upper));
    }

    /// <summary>The marker that a finger or a mouse means shows it.</summary>
    public void ShowTouch(Vector2? pixel, Button3D.Button3DState state)
    {
        var marker = pixel is { } at ? FindMarkerAt(at) : null;
        if (marker != _touched)
            _touched.Alive()?.Button.SetState(Button3D.Button3DState.Normal);
        _touched = marker;
        marker?.Button.SetState(state);
    }

    public void StopRoutines() => _respawning?.Stop();

    protected override void OnEnable()
    {
        _isSharedRegionCleanupPending = true;
        StopRoutines();
        _respawning = StartRoutine(RespawnMissions());
        StoryManager.Instance.GameEventListeners += OnStoryEvent;
    }

    protected override void OnDisable() => StoryManager.Instance?.GameEventListeners -= OnStoryEvent;

    protected override void OnFrame()
    {
        if (Controller == null)
            return;
        UpdateScan();
        RefreshForPlayer();
        FollowStory();
        RefreshSomeMarkers();
        TellMapIsReady();
        RefreshForLesson();
    }

    /// <summary>After the avatar and the camera have moved.</summary>
    protected override void OnLateFrame()
    {
        if (Controller == null)
            return;
        var player = Controller.GetPlayerLocation();
        for (var i = 0; i < NearbyMarkers.Count; i++)
            NearbyMarkers[i].UpdateView(player);
        Controller.ShowWhatCameIntoReach();
        HideCoveredSigns();
        SortSigns();
        if (MapMissionLoadState)
            NearbyMarkerActions?.Invoke(NearbyMarkers);
    }

    /// <summary>Whether a finger on that pixel would mean whoever stands there.</summary>
    public bool IsFigureAt(Transform figure, Vector2 pixel) => MeasureMiss(figure, pixel) != null;

    /// <summary>How far a finger is from the nearest who waits there, or from their middle; null when it means nobody.</summary>
    private float? MeasureMiss(MapMarker marker, Vector2 pixel)
    {
        var least = MeasureMiss(marker.Transform, pixel);
        var figures = marker.Visualization.Transform.Children;
        for (var i = 0; i < figures.Count; i++)
        {
            if (MeasureMiss(figures[i], pixel) is { } miss && !(least <= miss))
                least = miss;
        }

        return least;
    }

    private float? MeasureMiss(Transform figure, Vector2 pixel)
    {
        var camera = MapCamera.GetCamera();
        Vector3 foot = camera.WorldToScreen(figure.Position), head = camera.WorldToScreen(figure.Position + new Vector3(0, FigureHeight, 0));
        var way = new Vector2(head.X - foot.X, head.Y - foot.Y);
        var toFinger = pixel - new Vector2(foot.X, foot.Y);
        var distance = Vector2.Distance(toFinger, way * Math.Clamp(Vector2.Dot(toFinger, way) / way.LengthSquared(), 0, 1));
        return distance < MathF.Max(MapAssetHolder.Instance.UXConfig.GetClickAssistRadiusPx(), way.Length() * FiguresWidth) ? distance : null;
    }

    private void HideCoveredSigns()
    {
        foreach (var marker in NearbyMarkers)
        {
            marker.HUD?.IsCovered = false;
            foreach (var (lower, upper) in _covers)
                marker.HUD?.IsCovered |= marker.HUD.IsUnder(lower, upper);
        }

        _covers.Clear();
    }

    private void Register(MapMarker marker)
    {
        MapMarkers[marker.MarkerId] = marker;
        _updateList.Add(marker.MarkerId);
    }

    /// <summary>It won't come back, so nothing stays marked there.</summary>
    private void RemoveMarker(MapMarker marker)
    {
        if (_sessionState.MapSelection.IsSelected(marker))
            Controller.ClearSelection();
        DestroyMarker(marker);
    }

    private void DestroyMarker(MapMarker marker)
    {
        MapMarkers.Remove(marker.MarkerId);
        _updateList.Remove(marker.MarkerId);
        NearbyMarkers.Remove(marker);
        _markersInCooldown.Remove(marker.MarkerId);
        // Its sheet would soon tell of another mission.
        if (marker.MissionPoint is { } mission)
        {
            PopupManager.Instance.GetFromCache<MapEncounterPopup>()?.CloseIfMissionPoint(mission);
            PopupManager.Instance.GetFromCache<MapRaiderEncounterPopup>()?.CloseIfMissionPoint(mission);
            PopupManager.Instance.GetFromCache<BaitPopup>()?.CloseIfMissionPoint(mission);
        }

        if (marker is Data.MapMarkerSafehouse house)
            PopupManager.Instance.GetFromCache<SafehousePopup>()?.CloseIfSafehouse(house.Safehouse);
        PoolManager.RecycleInstance(marker.Owner);
    }

    private void RefreshSomeMarkers()
    {
        if (_refreshIndex >= _updateList.Count)
            _refreshIndex = 0;
        for (var end = Math.Min(_refreshIndex + RefreshedAFrame, _updateList.Count); _refreshIndex < end; _refreshIndex++)
            Refresh(MapMarkers[_updateList[_refreshIndex]]);
    }

    private void Refresh(MapMarker marker)
    {
        marker.DistanceFromPlayer = (float)Controller.GetPlayerLocation().DistanceTo(marker.GeoPosition);
        bool isOn = marker.Owner.Active, isProhibited = marker.IsMarkerProhibited();
        var beyond = marker.DistanceFromPlayer - marker.GetActiveVisibilityDistance();
        if (!isOn && !isProhibited && beyond < OnMargin)
        {
            NearbyMarkers.Add(marker);
            marker.Owner.Active = true;
            marker.IsSelected = _sessionState.MapSelection.HasSelection() && _sessionState.MapSelection.IsSelected(marker);
            marker.OnLazyCreate();
        }
        else if (isOn && (isProhibited || beyond > OffMargin))
        {
            NearbyMarkers.Remove(marker);
            marker.OnDisappear();
            marker.Owner.Active = false;
        }
    }

    /// <summary>One step a frame is enough for nearer signs to come before those further away.</summary>
    private void SortSigns()
    {
        var signs = MapHUDRoot.Transform.Children;
        for (var i = 1; i < signs.Count; i++)
        {
            if (signs[i - 1].Owner.Get<MapMarkerHUD>()!.Depth < signs[i].Owner.Get<MapMarkerHUD>()!.Depth)
                signs[i].SiblingIndex = i - 1;
        }
    }

    /// <summary>Lessons wait for this, and for the moment when nothing is left to do here.</summary>
    private void TellMapIsReady()
    {
        _mapReadyTimer -= World.Clock.Delta;
        if (_mapReadyTimer >= 0)
            return;
        _mapReadyTimer = MapReadyDelay;
        if (!MapMissionLoadState)
            return;
        if (PopupManager.Instance.GetOpenPopupCount() == 0)
        {
            StoryManager.Instance.Event(GameEvent.MapReadyPulse, null);
            if (!Controller.HasReachableContent())
                StoryManager.Instance.Event(GameEvent.NoPlayableContentNearbyPulse, null);
            return;
        }

        PopupBase?[]? preparations = PopupManager.Instance.FindTopmostPopup() switch
        {
            MapEncounterPopup or MapRaiderEncounterPopup => [PopupManager.Instance.FindTopmostPopup()],
            TeamWeaponSelectionPopup team => [PopupManager.Instance.GetFromCache<MapRaiderEncounterPopup>(), team],
            _ => null,
        };
        if (preparations != null)
            StoryManager.Instance.Event(GameEvent.PreCombatPopUpPulse, preparations);
    }

    /// <summary>Whatever was asked for has arrived, or won't.</summary>
    private void DetermineLoadingReady()
    {
        if (_regionLoads > 0)
            return;
        if (!MapMissionLoadState)
        {
            foreach (var marker in MapMarkers.Values)
                Refresh(marker);
            MapMissionLoadState.State = SubsystemState.Ready;
        }

        if (_buildableLoads > 0)
            return;
        _sessionState.SharedRegionsCached = true;
        SharedRegionLoadState.State = SubsystemState.Ready;
    }
}
