namespace Ashmere.Client.Services;

using Ashmere.Map;
using Korvane.Sdk.DebugMenu;
using Korvane.Sdk.Logging;
using Korvane.Sdk.Math;

/// <summary>
/// Measures how fast the player travels. The faster, the fewer missions the map shows, and who drives is warned.
/// </summary>
public sealed class PlayerSpeedController
{
    private const int LocationUpdateDelayMs = 500;

    /// <summary>Fewer fixes than this say nothing about the speed.</summary>
    private const int FewestFixes = 4;

    private static readonly ILog s_log = LogManager.GetLogger<PlayerSpeedController>();
    private static bool s_missionThrottlingEnabled = true;
    private static bool s_forceShowOnceDebug;
    private static bool s_enableInfoLog;

    private readonly List<SpeedTimeStamp> _speedHistory = [];
    private readonly Dictionary<MissionType, MissionTypeAndPlacement> _missionTypeVisibilityDict = [];
    private LocationService? _locationService;
    private float _playerSpeedKmPerHour;
    private int _throttlingAverageTimeMs = 5000;
    private long _lastUpdateTime;

    /// <summary>The player said that somebody else drives.</summary>
    public bool IsPassenger { get; set; }

    public bool IsPlayerMovingTooFast { get; private set; }

    public int PlayerSpeedKmPerHour => (int)MathF.Round(_playerSpeedKmPerHour);

    public int SpeedLimitKmPerHour { get; private set; } = 30;

    /// <summary>Free roam isn't travel.</summary>
    public bool IgnoreSpeed { get; private set; }

    [DebugMenuInput(500, "Debug/Speed Throttling/Toggle Mission Throttling")]
    public static void ToggleMissionThrottle() => s_missionThrottlingEnabled = !s_missionThrottlingEnabled;

    /// <summary>The next speed that is measured counts as too fast.</summary>
    [DebugMenuInput(500, "Debug/Speed Throttling/Force Show Mission Throttling Once")]
    public static void ForceShowThrottleOnce() => s_forceShowOnceDebug = true;

    [DebugMenuInput(500, "Debug/Speed Throttling/Enable speed debug logs")]
    public static void EnableSpeedDebugLog() => s_enableInfoLog = true;

    public void Initialize(LocationService locationService)
    {
        SpeedLimitKmPerHour = Ged.Instance.GetConfig<int>("ThrottlingMovingTooFastSpeedKmh");
        _throttlingAverageTimeMs = Ged.Instance.GetConfig<int>("ThrottlingAverageTime");
        _locationService = locationService;
        locationService.OnLocationChanged += OnPlayerSpeedChanged;
        locationService.OnLocationSourceChanged += LocationServiceOnOnLocationSourceChanged;
        _missionTypeVisibilityDict.Clear();
        foreach (var type in Enum.GetValues<MissionType>())
        {
            if (Ged.Instance.Find<MissionPlacement>(type.ToString()) is { } placement)
                _missionTypeVisibilityDict.Add(type, new MissionTypeAndPlacement(type, placement));
            else
                s_log.Warn(() => $"MissionPlacement could not be found for MissionType: {type}");
        }
    }

    public void Uninitialize()
    {
        if (_locationService == null)
            return;

        _locationService.OnLocationChanged -= OnPlayerSpeedChanged;
        _locationService.OnLocationSourceChanged -= LocationServiceOnOnLocationSourceChanged;
        _locationService = null;
    }

    /// <summary>
    /// The same points disappear on every device, one by one, as the speed rises.
    /// </summary>
    public bool IsVisible(string missionPointId, MissionType missionType) =>
        !s_missionThrottlingEnabled
        || Model.RandomModel.GetValue(missionPointId.GetFnv1aHashCode(), 100) < (int)(GetShowPercentage(missionType) * 100);

    public float GetShowPercentage(MissionType missionType) =>
        _missionTypeVisibilityDict.TryGetValue(missionType, out var placement) ? placement.ShowPercentage : 1;

    private void OnPlayerSpeedChanged(LocationServiceStatus status, LocationInfo location)
    {
        if (IgnoreSpeed || location.timestamp - _lastUpdateTime <= LocationUpdateDelayMs)
            return;

        var kmPerHour = (float)(double.Max(location.speed, 0) * 18 / 5);
        _speedHistory.Add(new SpeedTimeStamp(location.timestamp, kmPerHour));
        RemoveBefore(location.timestamp - _throttlingAverageTimeMs);
        if (_speedHistory.Count >= FewestFixes)
            RefreshSpeed(AverageSpeed());

        _lastUpdateTime = location.timestamp;
    }

    private void LocationServiceOnOnLocationSourceChanged(LocationSource newSource, LocationSource previousSource)
    {
        IgnoreSpeed = newSource == LocationSource.FreeRoam;
        if (!GameFeatureManager.Instance.IsEnabled(GameFeature.ResetThrottlingOnFlareAndFreeRoam, true)
            || (newSource is not (LocationSource.RallyFlag or LocationSource.FreeRoam) && previousSource != LocationSource.RallyFlag))
            return;

        _speedHistory.Clear();
        RefreshSpeed(0);
    }

    private void RefreshSpeed(float kmPerHour)
    {
        _playerSpeedKmPerHour = kmPerHour;
        foreach (var placement in _missionTypeVisibilityDict.Values)
            placement.Update(kmPerHour);

        IsPlayerMovingTooFast = kmPerHour > SpeedLimitKmPerHour || s_forceShowOnceDebug;
        s_forceShowOnceDebug = false;
        if (s_enableInfoLog)
            s_log.Info(() => $"{kmPerHour:0.0} km/h, limit {SpeedLimitKmPerHour}");
    }

    private void RemoveBefore(long time) => _speedHistory.RemoveAll(entry => entry.Time < time);

    private float AverageSpeed() => (float)_speedHistory.Average(entry => (double)entry.Speed);

    private readonly record struct SpeedTimeStamp(long Time, float Speed);
}
