namespace Ashmere.States;

using Ashmere.Audio;
using Ashmere.Map;
using Ashmere.Map.Features;
using Ashmere.Model.Analytics;
using Ashmere.UX.UserInput;
using Korvane.Sdk.Logging;

/// <summary>
/// The map's scene, with the player on it. It stays built while the player looks at one of the full screens above it, and
/// is torn down when he leaves for a fight.
/// </summary>
public sealed class MapState : SceneStateBase<SceneInfo.Map>
{
    private static readonly ILog s_log = LogManager.GetLogger<MapState>();

    private const float MostSecondsForStreets = 3;

    private GlobalState _globalState = null!;
    private LocationService _locationService = null!;
    private PlayerModel _player = null!;
    private CommandPipeline _pipeline = null!;
    private MapView? _mapView;
    private MapMarkerManager _mapMarkerManager = null!;
    private MapViewRoot _mapViewRoot = null!;
    private MapCamera _mapCamera = null!;
    private MapControls _mapControls = null!;
    private MapTimeOfDayView _mapTimeOfDayView = null!;
    private FrameRoutine? _disableMapRoutine;
    private float _missionLoadStartTimestamp;
    private float _sharedLoadStartTimestamp;

    /// <summary>Whether everything on the map is there. It stays ready until the map is entered anew.</summary>
    public static SubsystemInfo MasterMapState { get; } = new(SubsystemState.Undefined);

    /// <summary>Whether the player's place is known.</summary>
    public SubsystemInfo MapLocationState { get; } = new(SubsystemState.Undefined);

    public GeoCoordinates GameLocation { get; set; }

    public GlobalState GlobalState => _globalState;

    public MapController? Controller { get; private set; }

    public MapRewards Rewards { get; } = new();

    public bool HasFinishedInitalization { get; private set; }

    private static float Now => (float)World.Current.Clock.RealTime;

    public void ValidateMapMarkerManager() => _mapMarkerManager.ValidateLoadingReady();

    /// <summary>Shows the map in three dimensions again.</summary>
    public void EnableMap()
    {
        CancelDisableMapDelayed();
        _mapTimeOfDayView.ReApplyLastTimeOfDay();
        StoryManager.Instance.Event(GameEvent.OnEnableMap, null);
        _mapViewRoot.Owner.Active = true;
        _mapViewRoot.AvatarContainer.Active = true;
        // The player may have found or upgraded cards meanwhile.
        Controller!.FillLoadout();
        _mapView = MapView.EnsureInstance();
        _mapCamera.SwitchCamera(true);
        _mapView.StartUp(_mapViewRoot.Center.Transform, _mapMarkerManager, _mapCamera.GetCamera());
        _mapMarkerManager.Owner.Active = true;
        _mapTimeOfDayView.SetVisible(true);
        PopupManager.Instance.GetFromCache<MapHUD>()?.EnableMap();
        PopupManager.Instance.Get<MainHUD>(hud => hud.ToggleTopHUD(true, true, false));
        if (StoryManager.Instance.IsAnyCheckpointPassed([Checkpoint.FirstTimeLocation, Checkpoint.TutorialIntroCompleted]) || _player.Level > 1)
            _locationService.StartWaitForValidLocation();
        // All may have arrived while a full screen lay over the map.
        CheckReady();
    }

    /// <summary>Hides it while a full screen covers it.</summary>
    public void DisableMap()
    {
        // A marker's sheet that still loaded when the screen opened lies over it by now.
        if (Controller?.IsDetailsViewOpen() == true)
            Controller.CloseMapPopups();
        _mapView?.ShutDown();
        _mapCamera.SwitchCamera(false);
        _mapMarkerManager.InvalidateMapStates();
        _mapMarkerManager.Owner.Active = false;
        _mapViewRoot.Owner.Active = false;
        _mapViewRoot.AvatarContainer.Active = false;
        _mapTimeOfDayView.SetVisible(false);
        PopupManager.Instance.Get<MapHUD>(hud => hud.DisableMap());
        _locationService.StopWaitForValidLocation();
        CancelDisableMapDelayed();
    }

    /// <summary>Gives the next screen two frames to want the map after all, and then the time to cover it.</summary>
    public void DisableMapDelayed()
    {
        CancelDisableMapDelayed();
        _disableMapRoutine = StateManager.Instance.StartRoutine(DisableMapLater());
    }

    protected override IEnumerator OnSceneEnter()
    {
        _globalState = GetParent<GlobalState>();
        _player = _globalState.Player!;
        _pipeline = _globalState.Pipeline;
        Ged.Instance.ApplySeason(_pipeline.Time);
        var world = World.Current;
        _mapViewRoot = world.Find<MapViewRoot>(includeInactive: true)!;
        _mapTimeOfDayView = world.Find<MapTimeOfDayView>(includeInactive: true)!;
        _mapMarkerManager = world.Find<MapMarkerManager>(includeInactive: true)!;
        _mapCamera = world.Find<MapCamera>(includeInactive: true)!;
        _mapControls = world.Find<MapControls>(includeInactive: true)!;
        yield return AssetBundleHelpers.LoadMapFigures(_pipeline, _player);
        _locationService = InitLocationService();
        var session = _globalState.MapSessionState;
        _mapCamera.Heading = session.Heading;
        _mapCamera.Init(_locationService, _player);
        world.Use<DesktopPlace>().LookDirection = _mapCamera.GetHeading;
        Controller = new MapController(
            _globalState.PlayerController, _pipeline, this, session, _locationService, _mapViewRoot, _mapCamera, _mapControls, _globalState.PlayerInfoController!);
        DebugMenuHelper.Offer(_locationService);
        DebugMenuHelper.Offer(Controller);
        _mapControls.Init(Controller, _globalState.PlayerController);
        _mapControls.RegisterServices(_locationService);
        MapLocationState.OnStateChange += OnSubsystemStateChange;
        _mapMarkerManager.MapMissionLoadState.OnStateChange += OnSubsystemStateChange;
        _mapMarkerManager.SharedRegionLoadState.OnStateChange += OnSubsystemStateChange;
        Controller.InitMissionView(_mapMarkerManager);
        Controller.SubscribeToPopupAnalytics();
        _mapMarkerManager.Init(Controller, _globalState.PlayerController, session, _globalState.SpeedController);
        StoryManager.Instance.MapController = Controller;
        EnableMap();
        _mapMarkerManager.CoordinatesToWorldSpace = place => _mapView!.CoordinatesToWorldSpace(place);
        _mapMarkerManager.WorldSpaceToCoordinates = point => _mapView!.WorldSpaceToCoordinates(point);
        _mapViewRoot.UserSelection.UseCoordinateTranslation(place => _mapView!.CoordinatesToWorldSpace(place));
        _mapViewRoot.UserSelection.Refresh(session.MapSelection, instant: false);
        MusicHelpers.StartTrack(MusicType.Map);
        OpenMapHUD();
        MasterMapState.State = SubsystemState.Working;
        StoryManager.Instance.Event(GameEvent.EnterMap, this);
        PlacePlayer();
        // Loading has just laid out the shop. A fight may have outlasted offers, or the day.
        if (!session.IsEnteredFromLoadingState)
            _globalState.ShopProductController?.Rebuild();
        session.IsEnteredFromLoadingState = false;
        Rewards.Begin(_globalState);
        CheckForGuildInvites();
        HasFinishedInitalization = true;
        // The curtain opens on streets rather than on bare ground.
        var features = _mapView!.Get<MapFeatureService>()!;
        features.Hurries = true;
        for (var end = Now + MostSecondsForStreets; !_mapView.ShowsSurroundings && Now < end;)
            yield return null;
        features.Hurries = false;
    }

    /// <summary>Invitations wait until the first lessons are over.</summary>
    public void CheckForGuildInvites() =>
        _globalState.DeepLinkController!.ShowGuildInvites = GameFeatureManager.Instance.IsEnabled(GameFeature.ShowGuildInvites, tutorialOverrides: true);

    protected override IEnumerator OnSceneExit()
    {
        // The command that leads away has taken its time in this frame.
        yield return null;
        HasFinishedInitalization = false;
        _globalState.DeepLinkController?.ShowGuildInvites = false;
        MapLocationState.OnStateChange -= OnSubsystemStateChange;
        _mapMarkerManager.SharedRegionLoadState.OnStateChange -= OnSubsystemStateChange;
        _mapMarkerManager.MapMissionLoadState.OnStateChange -= OnSubsystemStateChange;
        _locationService.Stop();
        _locationService.OnLocationChanged -= OnLocationChanged;
        _locationService.OnFakeLocationStateChanged -= OnFakeLocationStateChanged;
        _locationService.OnInterpolatedLocationChanged -= OnInterpolatedLocationChanged;
        StateManager.Instance.ApplicationStateEvents.ApplicationPaused -= _locationService.OnPause;
        Rewards.End();
        CloseMapHUD();
        Controller?.UnsubscribeFromPopupAnalytics();
        DebugMenuHelper.Withdraw(_locationService);
        DebugMenuHelper.Withdraw(Controller);
        Controller?.Clear();
        Controller = null;
    }

    private LocationService InitLocationService()
    {
        var service = _globalState.LocationService;
        service.SetLocationInaccurateTreshold(Ged.Instance.GetConfig<int>("Map.Location.AccurateInMeters"));
        service.OnLocationChanged += OnLocationChanged;
        service.OnFakeLocationStateChanged += OnFakeLocationStateChanged;
        service.OnInterpolatedLocationChanged += OnInterpolatedLocationChanged;
        StateManager.Instance.ApplicationStateEvents.ApplicationPaused += service.OnPause;
        if (!StoryManager.Instance.IsRigged(RiggedFeature.ManualLocationServiceStartup))
            _globalState.StartLocationServices();

        return service;
    }

    private void OpenMapHUD()
    {
        PopupManager.Instance.Get<MainHUD>(hud => hud.ToggleTopHUD(true, true, false));
        PopupManager.Instance.OpenHud<MapHUD>(hud =>
        {
            if (!_globalState.IsLoaded || Controller == null)
                return;

            hud.Initialize(_globalState, Controller);
            hud.CarouselFeed.ShowUnseenPromotionOnReveal = true;
            _locationService.OnLocationChanged += hud.OnLocationChanged;
        });
    }

    private void CloseMapHUD()
    {
        PopupManager.Instance.Get<MainHUD>(hud => hud.ToggleTopHUD(false, false, false));
        PopupManager.Instance.CloseHud<MapHUD>(hud => _locationService.OnLocationChanged -= ((MapHUD)hud).OnLocationChanged);
    }

    /// <summary>Where the story wants the player, where he roams, or where he was last. The first fix corrects it.</summary>
    private void PlacePlayer()
    {
        if (StoryManager.Instance.GetRigParameter(RiggedFeature.MapViewCustomLocation) is GeoCoordinates rigged)
        {
            UpdateGameLocation(LocationServiceStatus.LocationRigged, rigged);
        }
        else if (!ContinueFreeRoam() && _locationService.TryToGetLastLocation(out _, out var last))
        {
            UpdateGameLocation(LocationServiceStatus.LocationCached, last);
        }
    }

    /// <summary>False when the player doesn't roam, or has no time left for it.</summary>
    private bool ContinueFreeRoam()
    {
        if (!_player.IsFreeRoaming)
            return false;

        var isOpen = GameFeatureManager.Instance.IsEnabled(GameFeature.FreeRoamMode, true);
        if (isOpen && _player.IsFreeRoamPaused)
            Controller!.ResumeFreeRoam(false);

        if (!isOpen || !_player.IsFreeRoamTimeValid(_pipeline.Time))
        {
            Controller!.StopFreeRoam();
            return false;
        }

        MapController.ThrottleWhileRoaming(false);
        Controller!.ReturnToFreeRoamLocation();
        if (_player.IsFreeRoamMovementAllowed(_pipeline.Time) && !_mapControls.IsUsingFreeRoamInput)
            _mapControls.SwitchFreeRoamInput(true);

        return true;
    }

    /// <summary>The first usable fix places the player; from then on he follows the smoothed places.</summary>
    private void OnLocationChanged(LocationServiceStatus status, LocationInfo fix)
    {
        if (status == LocationServiceStatus.LocationUnavailable || !fix.IsValid() || MapLocationState)
            return;

        MapLocationState.State = SubsystemState.Ready;
        _pipeline.ExecuteCommand(new UniversalAnalyticsCommand("location_status", new()
        {
            ["state"] = "location_available",
            [StartupTime.StartupTimeMode.ToString()] = StartupTime.WholeSeconds,
        }));
        UpdateGameLocation(status, LocationService.ConvertToGeoCoordinates(fix));
    }

    private void OnInterpolatedLocationChanged(LocationServiceStatus status, GeoCoordinates position)
    {
        if (GameFeatureManager.Instance.IsEnabled(GameFeature.MapMovement, true))
            UpdateGameLocation(status, position);
    }

    private void OnFakeLocationStateChanged(string? fakeLocationId)
    {
        _mapMarkerManager.FakeLocationId = fakeLocationId;
        MapLocationState.State = SubsystemState.Undefined;
    }

    private void UpdateGameLocation(LocationServiceStatus status, GeoCoordinates position)
    {
        GameLocation = position;
        Controller?.OnPlayerLocationChanged(status, position);
        _mapView?.OnLocationChanged(status, position, GetFloatingObjects);
        _mapMarkerManager.OnLocationChanged(status, position);
    }

    /// <summary>What is neither street nor marker, and moves along with the world's origin.</summary>
    private List<SceneObject> GetFloatingObjects() =>
        [.. _mapViewRoot.RescueeManager.MapRescueeContainer.Transform.Children.Select(child => child.Owner), .. _mapMarkerManager.LitLamps];

    private void OnSubsystemStateChange(SubsystemInfo changed)
    {
        if (!_mapViewRoot.Owner.Active)
            return;

        LogLoadingPerformance(changed);
        CheckReady();
    }

    private void CheckReady()
    {
        if (MasterMapState || !MapLocationState || !_mapMarkerManager.MapMissionLoadState)
            return;

        // The first visit doesn't wait for the regions that players share, nor does anyone while some can't be reached.
        if (_globalState.MapSessionState is { SharedRegionsCached: true, SharedRegionController: var regions } && regions?.HasUnavailableRegionBrokers() != true
            && !_mapMarkerManager.SharedRegionLoadState)
            return;

        MasterMapState.State = SubsystemState.Ready;
        Controller?.OnMapReady();
        _mapViewRoot.StartRoutine(_mapViewRoot.RunFramerateMeasurement(average => _pipeline.ExecuteCommand(
            new UniversalAnalyticsCommand("map_fps", new() { ["average_fps"] = ((int)MathF.Round(average)).ToString() }))));
    }

    private void LogLoadingPerformance(SubsystemInfo changed)
    {
        if (changed == _mapMarkerManager.MapMissionLoadState)
            LogTime("map_mission_load", changed, ref _missionLoadStartTimestamp);
        else if (changed == _mapMarkerManager.SharedRegionLoadState)
            LogTime("map_shared_load", changed, ref _sharedLoadStartTimestamp);
    }

    private void LogTime(string analyticsKey, SubsystemInfo changed, ref float start)
    {
        if (changed.State == SubsystemState.Working)
            start = Now;

        if (changed.State != SubsystemState.Ready)
            return;

        var seconds = FormattableString.Invariant($"{(start == 0 ? 0 : Now - start):0.00}");
        s_log.Trace(() => $"[LOGTIME] {analyticsKey}, SecondsElapsed={seconds}");
        _pipeline.ExecuteCommand(new UniversalAnalyticsCommand(analyticsKey, new() { ["SecondsElapsed"] = seconds }));
    }

    private void CancelDisableMapDelayed()
    {
        _disableMapRoutine?.Stop();
        _disableMapRoutine = null;
    }

    private IEnumerator DisableMapLater()
    {
        yield return null;
        yield return null;
        while (PopupManager.Instance.IsArriving)
            yield return null;
        _disableMapRoutine = null;
        if (Controller != null)
            DisableMap();
    }
}
