namespace Ashmere.Map;

using Ashmere.States;
using Korvane.Sdk.Logging;

/// <summary>Turns what the device reports into what the player sees while the game waits for a usable place.</summary>
public sealed class LocationEventHandler
{
    private const int ChecksWithPermission = 13;

    private static readonly ILog s_log = LogManager.GetLogger<LocationEventHandler>();
    private static LocationEventHandler? s_instance;

    private readonly LocationService _locationService;
    private readonly SceneComponent _routineHost;
    private FrameRoutine? _coWaitForValidLocation;

    /// <summary>The last error.</summary>
    private LocationEvent _event;
    private bool _areFirstTimePermissionsRequested;
    private bool _areFirstTimeSettingsRequested;
    private LocationInfo _previousLocationInfo;
    private GeoCoordinates _previousInterpolated;

    public LocationEventHandler(LocationService locationService, SceneComponent host)
    {
        _locationService = locationService;
        _routineHost = host;
        locationService.OnFakeLocationStateChanged += OnFakeLocationStateChanged;
        locationService.OnLocationChanged += OnLocationChanged;
        locationService.OnInterpolatedLocationChanged += OnInterpolatedLocationChanged;
        s_instance = this;
    }

    /// <summary>That of the newest location service.</summary>
    public static LocationEventHandler Instance =>
        s_instance ?? throw new InvalidOperationException("LocationEventHandler instance not initialized!");

    public static string Platform => "Android";

    /// <summary>A usable place came since the last error.</summary>
    public bool HasReceivedLocationUpdate { get; private set; }

    /// <summary>The player is at a place of the tutorial.</summary>
    public bool FakeLocation { get; private set; }

    public FirstTimeLocationAnalyticsEvents FirstTimeLocationAnalytics { get; } = new();

    public bool IsWaitRunning => _coWaitForValidLocation != null;

    public void OnLocationEvent(LocationEvent locationEvent)
    {
        switch (locationEvent)
        {
            case LocationEvent.LOCATION_UPDATED or LocationEvent.LOCATION_UNKNOWN or LocationEvent.HEADING_UNKNOWN:
                break;
            case LocationEvent.ERROR_RETRIEVAL or LocationEvent.ERROR_SETTINGS or LocationEvent.NEED_LOCATION_PERMISSION
                or LocationEvent.EXPLAIN_LOCATION_PERMISSION or LocationEvent.LOCATION_PERMISSION_PERMANENTLY_DECLINED
                or LocationEvent.NEED_LOCATION_SETTINGS_CHANGE or LocationEvent.FALLBACK_TO_SYSTEM_SETTINGS
                or LocationEvent.LOCATION_NOT_AUTHORIZED or LocationEvent.LOCATION_SETTINGS_CHANGE_NOT_AVAILABLE
                or LocationEvent.LOCATION_DISABLED:
                _locationService.ResetStatus();
                HasReceivedLocationUpdate = false;
                _event = locationEvent;
                s_log.Error(() => $"Error, unable to locate. Event: {locationEvent}, platform: {Platform}");
                StartWaitForValidLocation();
                break;
            case LocationEvent.HEADING_NOT_SUPPORTED:
                s_log.Warn(() => "Heading not supported by this device. Compass not in use.");
                break;
            case >= LocationEvent.USER_DENIED_LOCATION_PERMISSIONS and <= LocationEvent.USER_LOCATION_SETTINGS_VALID:
                FirstTimeLocationAnalytics.OnLocationEvent(locationEvent);
                break;
            default:
                HasReceivedLocationUpdate = false;
                s_log.Error(() => $"Unsupported location event: {locationEvent}, platform: {Platform}");
                ErrorState.ClientStatus = ClientStatus.LocationFailure;
                StateManager.Instance.ApplyStateTransition("error");
                break;
        }
    }

    public void OnLocationChanged(LocationServiceStatus status, LocationInfo location)
    {
        if (status != LocationServiceStatus.LocationUnavailable && !HasReceivedLocationUpdate
            && location.timestamp != _previousLocationInfo.timestamp)
            OnValidLocation("Valid location", status, location.latitude, location.longitude);

        _previousLocationInfo = location;
    }

    public void OnInterpolatedLocationChanged(LocationServiceStatus status, GeoCoordinates interpolatedLocation)
    {
        if (status != LocationServiceStatus.LocationUnavailable && !HasReceivedLocationUpdate
            && interpolatedLocation != _previousInterpolated)
            OnValidLocation("Valid interpolated location", status, interpolatedLocation.Latitude, interpolatedLocation.Longitude);

        _previousInterpolated = interpolatedLocation;
    }

    public void OnFakeLocationStateChanged(string? fakelocationid) => FakeLocation = !string.IsNullOrEmpty(fakelocationid);

    /// <summary>Unless there is a usable place already.</summary>
    public void StartWaitForValidLocation()
    {
        if (IsWaitRunning || HasReceivedLocationUpdate)
            return;

        FirstTimeLocationAnalytics.WaitingForLocation();
        var wait = _routineHost.StartRoutine(WaitForValidLocation());
        _coWaitForValidLocation = wait.Done ? null : wait;
    }

    public void StopWaitForValidLocation()
    {
        _coWaitForValidLocation?.Stop();
        _coWaitForValidLocation = null;
    }

    public void OpenLocationTutorial()
    {
        s_log.Info(() => "Tutorial entering map..");
        OpenPopup(LocationEvent.NO_EVENTS, PermissionPopupHelper.State.TutorialEnterMapPage);
    }

    public void OpenCheckingLocation()
    {
        s_log.Info(() => "Checking location..");
        OpenPopup(LocationEvent.NO_EVENTS, PermissionPopupHelper.State.CheckingLocationPage);
    }

    public void OpenCheckingLocationIfNeeded()
    {
        if (!PermissionPopupHelper.IsClosed && !PermissionPopupHelper.IsOpen && !FakeLocation)
            OpenCheckingLocation();
    }

    public void OpenUnableToLocate()
    {
        s_log.Warn(() => "Unable to locate!");
        FirstTimeLocationAnalytics.LocationTimeout();
        OpenPopup(_event, PermissionPopupHelper.State.UnableToLocatePage);
        StoryManager.Instance.Event(GameEvent.OnUnableToFetchLocation, null);
    }

    /// <summary>Asks a new player, once each, for the permission and for the settings that the game needs.</summary>
    public void HandleFirstTimeLocation()
    {
        if (StoryManager.Instance.IsCheckpointPassed(Checkpoint.RealWorldAccessed))
            return;

        if (!_areFirstTimePermissionsRequested && !_locationService.HasLocationPermissions())
        {
            _areFirstTimePermissionsRequested = true;
            _locationService.RequestLocationPermissions();
        }
        else if (!_areFirstTimeSettingsRequested && _locationService.IsLocationSettingsChangeAvailable())
        {
            _areFirstTimeSettingsRequested = true;
            _locationService.RequestLocationSettingsChange();
        }
    }

    public bool MatchesEvent(LocationEvent[] events) => events.Contains(_event);

    private void OnValidLocation(string what, LocationServiceStatus status, double latitude, double longitude)
    {
        s_log.Info(() => $"{what}, {status}, lat: {latitude}, lon: {longitude}");
        FirstTimeLocationAnalytics.LocationSuccessInTime();
        FirstTimeLocationAnalytics.Enabled = false;
        HasReceivedLocationUpdate = true;
        StopWaitForValidLocation();
        PermissionPopupHelper.Close();
    }

    private void OpenPopup(LocationEvent locationEvent, PermissionPopupHelper.State state) =>
        PermissionPopupHelper.Open(_locationService, FirstTimeLocationAnalytics, locationEvent, state);

    private IEnumerator WaitForValidLocation()
    {
        try
        {
            if (!PermissionPopupHelper.IsOpen)
                yield return null;

            if (HasReceivedLocationUpdate)
                yield break;

            OpenCheckingLocation();
            yield return Wait.Seconds(_locationService.HasLocationPermissions() ? 2 : 0.1);
            HandleFirstTimeLocation();
            for (var timeout = _locationService.HasLocationPermissions() ? ChecksWithPermission : 1; timeout > 0; timeout--)
            {
                yield return Wait.Seconds(1);
                if (HasReceivedLocationUpdate)
                    yield break;
            }

            OpenUnableToLocate();
        }
        finally
        {
            _coWaitForValidLocation = null;
        }
    }
}
