namespace Ashmere.Map;

using Ashmere.States;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;

/// <summary>
/// The one source of the player's place on the map. It may come from the device, whose fixes are smoothed, or from the
/// game itself: a rally flag, the tutorial, free roam.
/// </summary>
public sealed partial class LocationService
{
    public const int UpdateIntervalMs = 1000;

    private static readonly ILog s_log = LogManager.GetLogger<LocationService>();

    private readonly ILocationProvider _locationProvider;
    private readonly LocationEventHandler _locationEventHandler;
    private readonly bool _debug = BuildConfiguration.Active.IsDebugMenuEnabled;
    private float _locationAccurateInMeters = 100;
    private LocationSource _source = LocationSource.Device;
    private LocationServiceStatus _lastStatus;
    private LocationInfo? _lastDeviceLocation;
    private GeoCoordinates _customLocation = new(24.94792, 60.17816);
    private GeoCoordinates _rallyFlagLocation;
    private GeoCoordinates _fakeLocation;
    private GeoCoordinates _freeRoamLocation;
    private GeoCoordinates _freeRoamOriginLocation;
    private float _freeRoamSpeed;
    private FrameRoutine? _coLocationUpdate;
    private FrameRoutine? _coInterpolatedLocationUpdate;

    /// <summary>The place reported last; zero asks for a new report.</summary>
    private GeoCoordinates _prevLocation;

    public LocationService(ILocationProvider locationProvider)
    {
        _locationProvider = locationProvider;
        _locationEventHandler = new LocationEventHandler(this, FrameRoutineRunner.Instance);
    }

    /// <summary>A fix came or its worth changed; places that the game sets come at once.</summary>
    public event Action<LocationServiceStatus, LocationInfo>? OnLocationChanged;

    /// <summary>The smoothed place moved.</summary>
    public event Action<LocationServiceStatus, GeoCoordinates>? OnInterpolatedLocationChanged;

    /// <summary>With the new and the previous source, also when it stays the same.</summary>
    public event Action<LocationSource, LocationSource>? OnLocationSourceChanged;

    public event Action<float>? OnHeadingChanged;

    public event Action<LocationEvent>? OnLocationEventChanged;

    /// <summary>With the id of the tutorial's place that the player came to, or null when he left it.</summary>
    public event Action<string?>? OnFakeLocationStateChanged;

    public bool IsCustomLocation => _source == LocationSource.Custom;

    public bool IsDeviceLocation => _source == LocationSource.Device;

    public bool IsRallyFlagLocation => _source == LocationSource.RallyFlag;

    public bool IsFakeLocation => _source == LocationSource.FakeLocation;

    public bool IsFreeRoamLocation => _source == LocationSource.FreeRoam;

    private static bool UsesCustomLocation => BuildConfiguration.Active.IsDebugMenuEnabled && CustomLocationHelper.WasUsingCustomLocation;

    public static GeoCoordinates ConvertToGeoCoordinates(LocationInfo location) => new(location.longitude, location.latitude);

    /// <summary>Starts, or starts again. An error of the device's location leaves everything as it was.</summary>
    public void Start(LocationSource source, SceneComponent host, bool ignoreCustomLocation)
    {
        if (source == LocationSource.RallyFlag)
            throw new ArgumentException("Starting from LocationSource.RallyFlag is not supported.", nameof(source));

        if (BuildConfiguration.Active.IsDebugMenuEnabled)
            CustomLocationHelper.Load();

        if (UsesCustomLocation && !ignoreCustomLocation)
        {
            SetSource(LocationSource.Custom);
            _customLocation = CustomLocationHelper.LastCustomLocation;
            _lastStatus = LocationServiceStatus.LocationAvailable;
        }
        else if (source is LocationSource.Device or LocationSource.FreeRoam)
        {
            _locationProvider.Start(UpdateIntervalMs, true, _debug);
            SetSource(source);
        }
        else
        {
            // The caller moves the player on to a place of the game.
            _lastStatus = LocationServiceStatus.LocationAvailable;
        }

        StopRoutines();
        _coLocationUpdate = host.StartRoutine(UpdateLocation());
        _coInterpolatedLocationUpdate = host.StartRoutine(UpdateInterpolatedLocation());
    }

    public void Stop()
    {
        s_log.Info(() => "Stop");
        _locationProvider.Stop();
        _locationEventHandler.StopWaitForValidLocation();
        _lerpCurrentCoord = GeoCoordinates.Null;
        StopRoutines();
        if (BuildConfiguration.Active.IsDebugMenuEnabled)
            CustomLocationHelper.Save();
    }

    public void OnPause(bool wasPaused)
    {
        s_log.Trace(() => $"LocationService.OnPause {wasPaused}");
        _locationProvider.Pause(wasPaused);
    }

    /// <param name="askSettingsChangeIfAvailable">Whether to ask first for what the device doesn't allow yet.</param>
    public void RestartLocationService(bool askSettingsChangeIfAvailable)
    {
        if (askSettingsChangeIfAvailable && !HasLocationPermissions())
        {
            s_log.Info(() => "Requesting location permissions..");
            RequestLocationPermissions();
            StartWaitForValidLocation();
        }
        else if (askSettingsChangeIfAvailable && IsLocationSettingsChangeAvailable())
        {
            s_log.Info(() => "Requesting location settings change..");
            RequestLocationSettingsChange();
            StartWaitForValidLocation();
        }
        else
        {
            s_log.Info(() => "Restarting location service");
            Stop();
            StartWaitForValidLocation();
            Start(LocationSource.Device, StateManager.Instance, true);
        }
    }

    /// <summary>False when the device hasn't told its place yet.</summary>
    public bool TryToGetLastLocation(out LocationServiceStatus status, out GeoCoordinates location)
    {
        status = _lastStatus;
        location = _source switch
        {
            LocationSource.Custom => CustomLocationHelper.LastCustomLocation,
            LocationSource.RallyFlag => _rallyFlagLocation,
            LocationSource.FakeLocation => _fakeLocation,
            LocationSource.FreeRoam => _freeRoamLocation,
            _ => _lastDeviceLocation is { } fix ? ConvertToGeoCoordinates(fix) : GeoCoordinates.Null,
        };
        return _source != LocationSource.Device || _lastDeviceLocation != null;
    }

    public LocationServiceStatus GetStatus(LocationStatus status, LocationInfo location)
    {
        if (status != LocationStatus.Running)
            return LocationServiceStatus.LocationUnavailable;

        return location.horizontalAccuracy > 0 && location.horizontalAccuracy <= _locationAccurateInMeters
            ? LocationServiceStatus.LocationAvailable
            : LocationServiceStatus.LocationInaccurate;
    }

    public bool HasLocationPermissions() => _locationProvider.HasLocationPermissions();

    public void RequestLocationPermissions() => _locationProvider.RequestLocationPermission();

    public bool IsLocationSettingsChangeAvailable() => _locationProvider.IsLocationSettingsChangeAvailable();

    public void RequestLocationSettingsChange() => _locationProvider.RequestLocationSettingsChange();

    public bool AreLocationSettingsValid() => _locationProvider.AreLocationSettingsValid();

    public string GetLocationPermissionStatus() => _locationProvider.GetLocationPermissionStatus();

    public string GetLocationMode() => _locationProvider.GetLocationMode();

    public string GetWifiMode() => _locationProvider.GetWifiMode();

    public string GetWifiScanMode() => _locationProvider.GetWifiScanMode();

    public void OpenApplicationSettings() => _locationProvider.OpenApplicationSettings();

    public void OpenLocationSettings() => _locationProvider.OpenLocationSettings();

    public void StartWaitForValidLocation() => _locationEventHandler.StartWaitForValidLocation();

    public void StopWaitForValidLocation() => _locationEventHandler.StopWaitForValidLocation();

    public void SetLocationInaccurateTreshold(float locationAccurateInMeters) => _locationAccurateInMeters = locationAccurateInMeters;

    public void ResetStatus() => _lastStatus = LocationServiceStatus.LocationUnavailable;

    private void SetSource(LocationSource source)
    {
        var previous = _source;
        _source = source;
        OnLocationSourceChanged?.Invoke(source, previous);
    }

    private void StopRoutines()
    {
        _coLocationUpdate?.Stop();
        _coInterpolatedLocationUpdate?.Stop();
    }

    private IEnumerator UpdateLocation()
    {
        _prevLocation = GeoCoordinates.Null;
        while (true)
        {
            yield return null;
            switch (_source)
            {
                case LocationSource.FreeRoam:
                    ReportIfMoved(_freeRoamLocation, _freeRoamSpeed);
                    break;
                case LocationSource.Custom:
                    ReportIfMoved(_customLocation);
                    CustomLocationHelper.LastCustomLocation = _customLocation;
                    break;
                case LocationSource.RallyFlag:
                    _lastStatus = LocationServiceStatus.LocationAvailable;
                    ReportIfMoved(_rallyFlagLocation);
                    break;
                case LocationSource.FakeLocation:
                    _lastStatus = LocationServiceStatus.LocationAvailable;
                    DispatchEvents();
                    ReportIfMoved(_fakeLocation);
                    break;
                case LocationSource.Device:
                    if (!UpdateDeviceLocation())
                        yield break;

                    break;
            }
        }
    }

    /// <summary>Answers false when the device gave up.</summary>
    private bool UpdateDeviceLocation()
    {
        _locationProvider.Update();
        DispatchEvents();
        var providerStatus = _locationProvider.GetStatus();
        if (providerStatus == LocationStatus.Failed)
        {
            Stop();
            return false;
        }

        if (providerStatus != LocationStatus.Running || _locationProvider.GetLocation() is not { } fix)
            return true;

        var status = GetStatus(providerStatus, fix);
        _lastDeviceLocation ??= default(LocationInfo);
        if (fix.timestamp != _lastDeviceLocation.Value.timestamp || status != _lastStatus)
        {
            _lastDeviceLocation = fix;
            _lastStatus = status;
            OnLocationChanged?.Invoke(status, fix);
            if (fix.IsValid())
                SetInterpolatedLocationTarget(fix.longitude, fix.latitude, fix.timestamp);
        }

        _prevLocation = ConvertToGeoCoordinates(_lastDeviceLocation.Value);
        return true;
    }

    private void DispatchEvents()
    {
        for (LocationEvent next; (next = _locationProvider.GetLocationEvent()) != LocationEvent.NO_EVENTS;)
        {
            if (next == LocationEvent.HEADING_UPDATED)
                OnHeadingChanged?.Invoke(_locationProvider.GetHeading());
            else
                _locationEventHandler.OnLocationEvent(next);

            OnLocationEventChanged?.Invoke(next);
        }
    }

    private void ReportIfMoved(GeoCoordinates location, float speed = 0)
    {
        if (location == _prevLocation)
            return;

        _lastStatus = LocationServiceStatus.LocationAvailable;
        _prevLocation = location;
        Report(location, speed);
    }

    /// <summary>Tells a place that the game chose as if a device had found it.</summary>
    private void Report(GeoCoordinates location, float speed = 0)
    {
        var fix = new LocationInfo(0, 0, location.Latitude, location.Longitude, DeviceClock.NowMs, 0, speed, 0, 0);
        OnLocationChanged?.Invoke(LocationServiceStatus.LocationAvailable, fix);
        OnInterpolatedLocationChanged?.Invoke(_lastStatus, location);
    }
}
