namespace Ashmere.Map;

using Korvane.Sdk.Logging;

/// <summary>
/// Reads the device through the location plug-in, which queues numbered events and is polled once a frame. There is one
/// plug-in for the whole process.
/// </summary>
public sealed class AndroidLocationProvider : ILocationProvider
{
    public const string PluginClass = "com.korvane.locationservices.LocationService";

    private static readonly ILog s_log = LogManager.GetLogger<LocationService>();
    private static World? s_world;
    private static IAndroidObject? s_locationService;
    private static AndroidLocationSettings? s_locationSettings;

    private readonly Queue<LocationEvent> _events = [];
    private LocationStatus _status;
    private LocationInfo? _lastLocation;
    private float _lastHeading;
    private bool _debug;

    private static AndroidBridge Bridge => World.Current.Use<AndroidBridge>();

    // A new world is a new run of the game.
    private static IAndroidObject? Plugin => s_world == World.Current ? s_locationService : null;

    private static bool CanCheckSettings => s_locationSettings is not { EnableSettingsCheck: false };

    public void Start(int updateIntervalMs, bool enableHeadingUpdates, bool debug)
    {
        _status = LocationStatus.Initializing;
        _debug = debug;
        if (Plugin == null)
            BuildPlugin(updateIntervalMs, enableHeadingUpdates, debug);

        Pause(false);
    }

    public void Pause(bool paused)
    {
        if (Plugin is not { } plugin)
            return;

        if (paused)
        {
            if (_status == LocationStatus.Running)
                _status = LocationStatus.Paused;
        }
        else
        {
            if (_status is LocationStatus.Stopped or LocationStatus.Paused)
                _status = LocationStatus.Running;

            plugin.Call("SetActivity", Bridge.Activity);
        }

        plugin.Call("OnPause", paused);
    }

    public void Update()
    {
        if (Plugin is not { } plugin)
            return;

        int code;
        do
        {
            PumpLog(plugin);
            code = (int)plugin.Call("ProcessLocationEvents")!;
            OnPluginEvent(plugin, code);
        }
        while (code != 0);
    }

    public void Stop()
    {
        Plugin?.Call("OnPause", true);
        _status = LocationStatus.Stopped;
    }

    public LocationStatus GetStatus() => _status;

    public LocationInfo? GetLocation() => _lastLocation;

    public float GetHeading() => _lastHeading;

    public LocationEvent GetLocationEvent() => _events.TryDequeue(out var oldest) ? oldest : LocationEvent.NO_EVENTS;

    public void RequestLocationPermission() => Ask("RequestLocationPermission");

    public bool HasLocationPermissions() => Ask("HasLocationPermissions") as bool? ?? true;

    public void RequestLocationSettingsChange()
    {
        if (CanCheckSettings)
            Ask("ChangeLocationSettings");
    }

    public bool IsLocationSettingsChangeAvailable() => CanCheckSettings && Ask("IsLocationSettingsChangeAvailable") is true;

    public void OpenLocationSettings() => Ask("OpenLocationSettings");

    public void OpenApplicationSettings() => Ask("OpenApplicationSettings");

    public bool AreLocationSettingsValid() => Ask("AreLocationSettingsValid") as bool? ?? true;

    public string GetLocationPermissionStatus() => Ask("GetLocationPermissionStatus") as string ?? "";

    public string GetLocationMode() => Ask("GetLocationMode") as string ?? "";

    public string GetWifiMode() => Ask("GetWifiMode") as string ?? "";

    public string GetWifiScanMode() => Ask("GetWifiScanMode") as string ?? "";

    public void SetProviderFused() => Ask("SetProviderFused");

    public void SetProviderFusedForced() => Ask("SetProviderFusedForced");

    public void SetProviderLocationManager() => Ask("SetProviderLocationManager");

    public void SetProviderLocationManagerForced() => Ask("SetProviderLocationManagerForced");

    public void SetProviderFusedSimulatedFailure() => Ask("SetProviderFusedSimulatedFailure");

    public void SetProviderLocationManagerSimulatedFailure() => Ask("SetProviderLocationManagerSimulatedFailure");

    /// <summary>Callers expect a normal answer also before the plug-in stands.</summary>
    private static object? Ask(string method) => Plugin?.Call(method);

    private static void BuildPlugin(int updateIntervalMs, bool enableHeadingUpdates, bool debug)
    {
        var availability = GooglePlayServicesUtility.CheckGooglePlayServicesAvailability();
        if (availability != GooglePlayServicesUtility.ConnectionResult.SUCCESS)
            throw new GooglePlayServicesUnavailableException(availability);

        s_log.Info(() => "Initializing new Android LocationService..");
        var plugin = Bridge.Create(PluginClass, Bridge.Activity, updateIntervalMs, enableHeadingUpdates, debug);
        s_world = World.Current;
        s_locationService = plugin;
        var settings = s_locationSettings = new AndroidLocationSettings();
        plugin.Call(settings.EnableSettingsCheck ? "EnableSettingsCheck" : "DisableSettingsCheck");
        plugin.Call(settings.EnableLocationModeCheck ? "EnableLocationModeCheck" : "DisableLocationModeCheck");
        plugin.Call(settings.EnableSettingsChangeUnavailableBypass ? "EnableSettingsChangeUnavailableBypass" : "DisableSettingsChangeUnavailableBypass");
        plugin.Call(settings.EnabledUseLocationManagerOnResolutionRequired
            ? "EnabledUseLocationManagerOnResolutionRequired" : "DisableUseLocationManagerOnResolutionRequired");
        plugin.Call(settings.EnableProvidersChangedListener ? "EnableProvidersChangedListener" : "DisableProvidersChangedListener");
        plugin.Call(settings.EnableAllowHighAccuracyMode ? "EnableAllowHighAccuracyMode" : "DisableAllowHighAccuracyMode");
        plugin.Call(settings.EnableAllowGpsOnlyMode ? "EnableAllowGpsOnlyMode" : "DisableAllowGpsOnlyMode");
        plugin.Call(settings.EnableAllowBatterySavingMode ? "EnableAllowBatterySavingMode" : "DisableAllowBatterySavingMode");
    }

    private void PumpLog(IAndroidObject plugin)
    {
        if (_debug)
        {
            foreach (var line in (string[])plugin.Call("GetInfoMessages")!)
                s_log.Info(() => line);
        }

        if (s_locationSettings!.EnableErrorLogs)
        {
            foreach (var line in (string[])plugin.Call("GetErrorMessages")!)
                s_log.Error(() => line);
        }
    }

    private void OnPluginEvent(IAndroidObject plugin, int code)
    {
        switch (code)
        {
            case 0 or -3:
                break;
            case 1:
                ReadLocation(plugin);
                _events.Enqueue(LocationEvent.LOCATION_UPDATED);
                break;
            case 9:
                MarkRunning();
                _lastHeading = (float)(double)plugin.Call("GetHeading")!;
                _events.Enqueue(LocationEvent.HEADING_UPDATED);
                break;
            case 6:
                _events.Enqueue(LocationEvent.FALLBACK_TO_SYSTEM_SETTINGS);
                break;
            case 11:
                _events.Enqueue(LocationEvent.HEADING_NOT_SUPPORTED);
                break;
            case >= 31 and <= 36:
                _events.Enqueue(LocationEvent.USER_DENIED_LOCATION_PERMISSIONS + (code - 31));
                break;
            default:
                _lastLocation = null;
                _events.Enqueue(TranslateError(plugin, code));
                break;
        }
    }

    private static LocationEvent TranslateError(IAndroidObject plugin, int code)
    {
        switch (code)
        {
            case -1:
                return LocationEvent.ERROR_RETRIEVAL;
            case -2:
                return LocationEvent.ERROR_SETTINGS;
            case 2:
                return LocationEvent.NEED_LOCATION_PERMISSION;
            case 3:
                return LocationEvent.EXPLAIN_LOCATION_PERMISSION;
            case 4:
                return LocationEvent.LOCATION_PERMISSION_PERMANENTLY_DECLINED;
            case 5:
                return LocationEvent.NEED_LOCATION_SETTINGS_CHANGE;
            case 20:
                return LocationEvent.LOCATION_SETTINGS_CHANGE_NOT_AVAILABLE;
            case 21:
                return LocationEvent.LOCATION_DISABLED;
            default:
                s_log.Error(() => $"Unknown event received from location plugin: {code}");
                s_log.Error(() => $"Error from location provider: {plugin.Call("GetLastErrorMessage")}");
                return LocationEvent.ERROR_UNKNOWN;
        }
    }

    private void ReadLocation(IAndroidObject plugin)
    {
        MarkRunning();
        if (plugin.Call("GetLocation") is not IAndroidObject fix)
            return;

        _lastLocation = new LocationInfo(
            altitude: (double)fix.Call("getAltitude")!,
            horizontalAccuracy: (float)fix.Call("getAccuracy")!,
            latitude: (double)fix.Call("getLatitude")!,
            longitude: (double)fix.Call("getLongitude")!,
            timestamp: (long)fix.Call("getTime")!,
            verticalAccuracy: 0,
            speed: (float)fix.Call("getSpeed")!,
            speedAccuracy: 0,
            bearing: (float)fix.Call("getBearing")!);
    }

    private void MarkRunning()
    {
        if (_status == LocationStatus.Initializing)
            _status = LocationStatus.Running;
    }
}
