namespace Ashmere.Map;

/// <summary>The device's location, polled once a frame. The texts are for diagnosis only.</summary>
public interface ILocationProvider
{
    void Start(int updateIntervalMs, bool enableHeadingUpdates, bool debug);

    void Pause(bool paused);

    void Update();

    void Stop();

    LocationStatus GetStatus();

    /// <summary>The latest fix; none before the first, and after an error.</summary>
    LocationInfo? GetLocation();

    /// <summary>Where the top of the device points, in degrees from north.</summary>
    float GetHeading();

    /// <summary>Takes the oldest waiting event, <see cref="LocationEvent.NO_EVENTS"/> when there is none.</summary>
    LocationEvent GetLocationEvent();

    void RequestLocationPermission();

    bool HasLocationPermissions();

    void RequestLocationSettingsChange();

    bool IsLocationSettingsChangeAvailable();

    void OpenLocationSettings();

    void OpenApplicationSettings();

    bool AreLocationSettingsValid();

    string GetLocationPermissionStatus();

    string GetLocationMode();

    string GetWifiMode();

    string GetWifiScanMode();
}
