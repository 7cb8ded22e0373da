namespace Ashmere.Map;

using Ashmere.States;
using Korvane.Sdk.Logging;

/// <summary>A device for automated tests: it plays queued fixes at their own times and drifts a little in between.</summary>
public sealed class MockLocationProvider : ILocationProvider
{
    /// <summary>The width of the drift in degrees.</summary>
    public const double PseudoCoordinateChange = 0.001;

    private static readonly ILog s_log = LogManager.GetLogger<MockLocationProvider>();

    private readonly Random _random = new();
    private bool _isFirstLocation;
    private LocationStatus _locationStatus;
    private long _lastUpdate = UnixTimeStamp();
    private LocationInfo _lastData = new(10, 10, 60.16750717163086, 24.930706024169922, UnixTimeStamp(), 10, 6, 1, 0);

    /// <summary>After this time without a queued fix the device drifts; below 1 it never does.</summary>
    public static int PseudoUpdateIntervalMs { get; set; } = 15000;

    public static bool Enabled { get; set; } = true;

    public static Queue<LocationInfo> LocationQueue { get; } = [];

    public static SizeLimitedQueue<LocationEvent> LocationEventQueue { get; } = new(10);

    public static void QueueEvent(LocationEvent locationEvent) => LocationEventQueue.Enqueue(locationEvent);

    public static long UnixTimeStamp() => DeviceClock.NowMs;

    public bool IsEnabledByUser() => Enabled;

    public void Start(int updateIntervalMs, bool enableHeadingUpdates, bool debug)
    {
        s_log.Info(() => "Start");
        _locationStatus = LocationStatus.Running;
        _isFirstLocation = true;
        HandleDebugEvent();
    }

    public void HandleDebugEvent()
    {
        if (BuildConfiguration.Active.IsDebugMenuEnabled)
            QueueEvent(LocationEvent.LOCATION_UPDATED);
    }

    public void Pause(bool paused) => _locationStatus = paused ? LocationStatus.Paused : LocationStatus.Running;

    public void Update()
    {
    }

    public void Stop() => _locationStatus = LocationStatus.Stopped;

    public LocationStatus GetStatus() => _locationStatus;

    public LocationInfo? GetLocation()
    {
        var now = UnixTimeStamp();
        var isNew = false;
        while (LocationQueue.TryPeek(out var next) && next.timestamp <= now)
        {
            _lastData = LocationQueue.Dequeue();
            _lastUpdate = now;
            isNew = true;
            if (LocationQueue.Count == 0)
                s_log.Info(() => "Reached end of mock location data.");
        }

        if (!isNew && SendLastUpdatePseudo())
        {
            _lastUpdate = now;
            _lastData = LastUpdatePseudo();
            isNew = true;
        }

        if (isNew || _isFirstLocation)
            QueueEvent(LocationEvent.LOCATION_UPDATED);

        _isFirstLocation = false;
        return _lastData;
    }

    public bool SendLastUpdatePseudo() => PseudoUpdateIntervalMs >= 1 && _lastUpdate + PseudoUpdateIntervalMs < UnixTimeStamp();

    public LocationInfo LastUpdatePseudo() => new(
        _lastData.altitude, NextRandom(), _lastData.latitude + NextRandomDouble(), _lastData.longitude + NextRandomDouble(),
        UnixTimeStamp(), NextRandom(), _lastData.speed, _lastData.speedAccuracy, _lastData.bearing);

    public int NextRandom() => _random.Next(5, 10);

    public double NextRandomDouble() => (_random.NextDouble() - 0.5) * PseudoCoordinateChange;

    public float GetHeading() => _lastData.bearing;

    public LocationEvent GetLocationEvent() => LocationEventQueue.TryDequeue(out var oldest) ? oldest : LocationEvent.NO_EVENTS;

    public void RequestLocationPermission() => PretendDialog("RequestLocationPermission (mock)");

    public bool HasLocationPermissions() => true;

    public void RequestLocationSettingsChange() => PretendDialog("ChangeLocationSettings (mock)");

    public bool IsLocationSettingsChangeAvailable() => false;

    public void OpenLocationSettings() => PretendDialog("OpenLocationSettings (mock)");

    public void OpenApplicationSettings() => PretendDialog("OpenApplicationSettings (mock)");

    public bool AreLocationSettingsValid() => true;

    public string GetLocationPermissionStatus() => "LocationPermissionStatus.ALLOWED";

    public string GetLocationMode() => "LocationMode.LOCATION_MODE_HIGH_ACCURACY";

    public string GetWifiMode() => "WifiMode.UNKNOWN";

    public string GetWifiScanMode() => "WifiScanMode.UNKNOWN";

    private void PretendDialog(string text)
    {
        s_log.Info(() => text);
        HandleDebugEvent();
        LocationQueue.Enqueue(LastUpdatePseudo());
        _locationStatus = LocationStatus.Running;
    }
}
