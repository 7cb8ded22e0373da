namespace Ashmere.StoryEngine;

using Ashmere.Map;
using Ashmere.Model.Analytics;
using Korvane.Sdk.Logging;

/// <summary>Sends the game's own events over the session. Nothing in the game depends on them, so nothing here fails.</summary>
public static class AnalyticsEvents
{
    private static readonly ILog s_log = LogManager.GetLogger(typeof(AnalyticsEvents).FullName!);
    private static bool s_debugLogEnabled;
    private static CommandPipeline? s_commandPipeline;
    private static LocationService? s_locationService;

    public static bool DebugLogEnabled
    {
        get => s_debugLogEnabled;
        set
        {
            s_debugLogEnabled = value;
            s_log.Info(() => $"Debug log set to: {value}");
        }
    }

    public static void Init(CommandPipeline commandPipeline, LocationService locationService)
    {
        s_commandPipeline = commandPipeline;
        s_locationService = locationService;
    }

    public static void LocationPermissions(string permissionStatus) => SendLocationEvent("location_permissions", service => new()
    {
        ["permission_status"] = permissionStatus,
        ["permission_info"] = service.GetLocationPermissionStatus(),
    });

    public static void LocationSettings() => SendLocationEvent("location_settings", service => new()
    {
        ["settings_valid"] = service.AreLocationSettingsValid().ToString(),
        ["location_mode"] = service.GetLocationMode(),
        ["wifi_mode"] = service.GetWifiMode(),
        ["wifi_scan_mode"] = service.GetWifiScanMode(),
    });

    public static void LocationSettingsChange(string settingsChangeStatus) => SendLocationEvent("location_settings_change", service => new()
    {
        ["settings_change_status"] = settingsChangeStatus,
        ["location_mode"] = service.GetLocationMode(),
        ["wifi_mode"] = service.GetWifiMode(),
        ["wifi_scan_mode"] = service.GetWifiScanMode(),
    });

    public static void FtueEvent(string chapter, string step) =>
        UniversalAnalytics("ftue_event", new() { ["chapter"] = chapter, ["step"] = step });

    public static void UnableToLocatePopup(string selected) =>
        UniversalAnalytics("unable_to_locate_popup", new() { ["selected"] = selected });

    public static void UniversalAnalytics(string eventName, Dictionary<string, string> eventContent)
    {
        try
        {
            if (s_debugLogEnabled)
                s_log.Info(() => $"{eventName}: {string.Join(", ", eventContent.Select(entry => $"{entry.Key}: {entry.Value}"))}");

            if (s_commandPipeline != null)
                s_commandPipeline.ExecuteCommand(new UniversalAnalyticsCommand(eventName, eventContent));
            else
                s_log.Error(() => $"Cannot send UniversalAnalyticsCommand for event: {eventName}, the CommandPipeline was null!");
        }
        catch (Exception error)
        {
            s_log.Error(() => $"Failed to send UniversalAnalyticsCommand for event: {eventName}, trace: {error}");
        }
    }

    private static void SendLocationEvent(string eventName, Func<LocationService, Dictionary<string, string>> getContent)
    {
        if (s_locationService != null)
            UniversalAnalytics(eventName, getContent(s_locationService));
        else
            s_log.Error(() => $"Cannot send event '{eventName}', location service was null!");
    }
}
