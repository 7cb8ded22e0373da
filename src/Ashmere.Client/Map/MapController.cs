namespace Ashmere.Map;

using Ashmere.Model.Analytics;
using Ashmere.States;
using Ashmere.UX.UserInput;
using Korvane.Sdk.DebugMenu;
using Korvane.Sdk.Logging;
using Korvane.Sdk.Math;

/// <summary>
/// The way to everything on the map: the avatar, the camera and, as they come, its markers. The map's state makes one for
/// each visit.
/// </summary>
public sealed partial class MapController
{
    private const long LightMilliseconds = 60_000;
    private const double LightKilometers = 50;

    private static readonly ILog s_log = LogManager.GetLogger<MapController>();

    private readonly PlayerController _playerController;
    private readonly MapViewRoot _viewRoot;
    private readonly MapCamera _mapCamera;
    private readonly MapControls _mapControls;
    private readonly LocationService _locationService;
    private readonly MissionSuggestionController _missionSuggestions = new();
    private GeoCoordinates _playerLocation;
    private GeoCoordinates _litPlace;
    private long _litTime;

    public MapController(PlayerController playerController, CommandPipeline pipeline, MapState mapState, MapSessionState sessionState,
        LocationService locationService, MapViewRoot viewRoot, MapCamera camera, MapControls mapControls, PlayerInfoController playerInfoController)
    {
        _playerController = playerController;
        _locationService = locationService;
        _viewRoot = viewRoot;
        _mapCamera = camera;
        _mapControls = mapControls;
        Pipeline = pipeline;
        MapState = mapState;
        SessionState = sessionState;
        PlayerInfoController = playerInfoController;
        playerInfoController.PlayerInfoChanged += OnPlayerInfoChanged;
        _missionSuggestions.Init(this);
        EquipLoadout();
        SpawnAvatar();
        Pipeline.OnCommandExecuted += OnCommandExecuted;
        StoryManager.Instance.GameEventListeners += OnGameEvent;
    }

    /// <summary>Taps on the map count only while nobody holds a lock.</summary>
    public SubsystemInfo MapInteractive { get; private set; } = new(SubsystemState.Undefined);

    public MapState MapState { get; }

    public MapSessionState SessionState { get; }

    public PlayerModel Player => _playerController.Player;

    public CommandPipeline Pipeline { get; }

    public PlayerInfoController PlayerInfoController { get; }

    public void LockInteraction() => MapInteractive++;

    public void UnlockInteraction() => MapInteractive--;

    public void Clear()
    {
        Pipeline.OnCommandExecuted -= OnCommandExecuted;
        StoryManager.Instance?.GameEventListeners -= OnGameEvent;
        _mapMarkerManager.NearbyMarkerActions -= _missionSuggestions.FindSuggestion;
        _missionSuggestions.Uninit();
        PlayerInfoController.PlayerInfoChanged -= OnPlayerInfoChanged;
        _endUpgrade?.Invoke();
        _buildableController?.CancelBuildableBuilding();
        _viewRoot.RescueeManager.SetRescueeCount(0);
        ReleaseAvatar();
        if (Ged.Instance.Find<Configuration>("MapController.StopMarkerCoroutinesOnClear") is { BoolValue: true })
            _mapMarkerManager.StopRoutines();
        _mapMarkerManager.CleanUp(null);
    }

    public void OnPlayerLocationChanged(LocationServiceStatus status, GeoCoordinates location)
    {
        _playerLocation = location;
        FollowSun();
        if (status == LocationServiceStatus.LocationAvailable && MapState.HasFinishedInitalization)
            ReportChangedPlayerLocation();
    }

    public GeoCoordinates GetPlayerLocation() => _playerLocation;

    /// <summary>The player's place and all that is around it are there.</summary>
    public void OnMapReady()
    {
        var seconds = StartupTime.WholeSeconds;
        Pipeline.ExecuteCommand(new UniversalAnalyticsCommand("map_ready", new() { [StartupTime.StartupTimeMode.ToString()] = seconds }));
        s_log.Info(() => $"Map ready. Recorded startup time: {seconds} seconds ({StartupTime.StartupTimeMode})");
        UpdateEnvironment();
        ShowRescuees();
        if (StoryManager.Instance.HasOngoingFTUE() && Ged.Instance.GetFTUEConfig<bool>("FTUE.Map.ForceNextMissionCameraFocus"))
            SessionState.SuggestMissionOnMapEntry = true;
        PopupManager.Instance.OpenHud<MessageFeedPopup>(popup =>
        {
            popup.TopFeed.PrepareHeavyNetworkTrafficMessage();
            if (GameFeatureManager.Instance.IsEnabled(GameFeature.SharedRegionsEnabled, true)
                && SessionState.SharedRegionController?.HasUnavailableRegionBrokers() == true)
                popup.TopFeed.HeavyNetworkTrafficDetected();
        });
        StoryManager.Instance.Event(GameEvent.MapReady, null);
    }

    /// <summary>Lights the map as the sun lights the player.</summary>
    [DebugMenuInput(150, "Map/Update Environment")]
    public void UpdateEnvironment()
    {
        (_litTime, _litPlace) = (Pipeline.Time, _playerLocation);
        World.Current.Find<MapTimeOfDayView>()?.UpdateMapTimeOfDay(GetSunQuaternion());
    }

    /// <summary>The player can act. Whoever comes back from a fight or from the story finds what he had chosen open again.</summary>
    public void OnMapInteractive()
    {
        var isBackFromFight = SessionState.ShowReturnFromCombatActivitiesOnMap;
        if (isBackFromFight)
        {
            SessionState.ShowReturnFromCombatActivitiesOnMap = false;
            if (!_mapMarkerManager.TryGetMarker(Selection.GetTargetId(), out var marker) || !marker.IsInteractable() || marker.IsLocked())
            {
                ClearSelection();
            }
            else if (marker.IsInActivePlayerInteractionRange(0))
            {
                ActivateMarker(marker);
                return;
            }
        }

        if (isBackFromFight)
            TryTriggerSafehouseTutorials();
        TryTriggerTalentTutorial();
        StoryManager.Instance.Event(GameEvent.MapInteractive, this);
    }

    public MapViewRoot GetViewRoot() => _viewRoot;

    public float GetHeading() => _mapCamera.GetHeading();

    public MapCamera GetCamera() => _mapCamera;

    public void SetRealWorldHeadingMode() => _mapCamera.SetHeadingMode(MapHeadingMode.RealWorldHeading);

    /// <summary>Who has neither walked nor turned the map yet finds the nearest fight ahead of him.</summary>
    public void ShowFirstFight()
    {
        if (!DesktopHint.IsNeeded(World.Current) || _mapCamera.GetTargetHeading() != 0)
            return;
        var fight = _mapMarkerManager.NearbyMarkers
            .Where(marker => marker is MapMissionMarker { MarkerType: not MapMarkerType.Stash } && marker.IsInteractable() && !marker.IsLocked())
            .MinBy(marker => marker.DistanceFromPlayer);
        if (fight == null)
            return;
        LookAtMapMarker(fight, animate: false);
    }

    /// <summary>What a gesture does to the camera. It ends the compass mode.</summary>
    public void ManipulateZoomPan(float deltaZoom, float deltaHeading)
    {
        if (deltaZoom != 0 || deltaHeading != 0)
            _mapCamera.SetHeadingMode(MapHeadingMode.LookAround);

        _mapCamera.ZoomPan(deltaZoom, deltaHeading);
    }

    public void EndCameraZoomPan()
    {
        _mapCamera.EndZoomPan();
        StoryManager.Instance.Event(GameEvent.CameraGestureEnd, null);
    }

    /// <summary>The sun moves on, also over who stands still, and is elsewhere for who has come far.</summary>
    private void FollowSun()
    {
        if (Pipeline.Time - _litTime > LightMilliseconds || _litPlace.DistanceToKm(_playerLocation) > LightKilometers)
            UpdateEnvironment();
    }

    /// <summary>What the player takes along brings its talents once it is chosen, and a new session begins without them.</summary>
    private void EquipLoadout()
    {
        if (Has<Hero>(Player.CurrentCompanionId))
            Pipeline.ExecuteCommand(new EquipCompanionCommand(Player, Player.CurrentCompanionId!));
        if (Has<Weapon>(Player.CurrentWeaponId))
            Pipeline.ExecuteCommand(new EquipWeaponCommand(Player, Player.CurrentWeaponId!));
    }

    private bool Has<T>(string? id) where T : class =>
        !string.IsNullOrEmpty(id) && Ged.Instance.Find<T>(id) != null && Player.GetItem(id) != null;
}
