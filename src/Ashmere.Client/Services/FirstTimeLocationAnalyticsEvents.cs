namespace Ashmere.StoryEngine;

using Ashmere.Map;
using Korvane.Sdk.Logging;

/// <summary>Measures how new players get from the first question for their place to the first fix. Off until a chapter switches it on.</summary>
public sealed class FirstTimeLocationAnalyticsEvents
{
    private const string ClickEventsEnabledKey = "FirstTimeLocation.Analytics.ClickEventsEnabled";
    private const string ClickEventsThrottleKey = "FirstTimeLocation.Analytics.ClickEventsThrottleMs";
    private const string Chapter = "FirstTimeLocation";

    private static readonly ILog s_log = LogManager.GetLogger<FirstTimeLocationAnalyticsEvents>();

    private bool _clickAnalyticsEnabled = true;
    private int _clickEventThrottleMs = 10000;
    private DateTime _lastClickAnalyticsTime = DateTime.Now;
    private bool _enabled;

    public bool Enabled
    {
        get => _enabled;
        set
        {
            _enabled = value;
            if (value)
                s_log.Warn(() => $"{Chapter} analytics events enabled!");
        }
    }

    /// <summary>A true answer counts as the click itself: the next one has to wait.</summary>
    public bool IsClickAnalyticAllowed
    {
        get
        {
            var now = DateTime.Now;
            var next = _lastClickAnalyticsTime.AddMilliseconds(_clickEventThrottleMs);
            if (now <= next)
                s_log.Error(() => $"Throttle analytics, {now}");

            if (!_clickAnalyticsEnabled || now < next)
                return false;

            _lastClickAnalyticsTime = now;
            return true;
        }
    }

    public void Init(Ged ged, bool enabled)
    {
        Enabled = enabled;
        _clickAnalyticsEnabled = Find(ged, ClickEventsEnabledKey)?.BoolValue ?? _clickAnalyticsEnabled;
        _clickEventThrottleMs = Find(ged, ClickEventsThrottleKey)?.IntValue ?? _clickEventThrottleMs;
    }

    public void OnLocationEvent(LocationEvent locationEvent)
    {
        switch (locationEvent)
        {
            case LocationEvent.USER_DENIED_LOCATION_PERMISSIONS:
                PermissionsDenied();
                break;
            case LocationEvent.USER_ALLOWED_LOCATION_PERMISSIONS:
                PermissionsAllowed();
                break;
            case LocationEvent.USER_LOCATION_PERMISSIONS_VALID:
                PermissionsValid();
                break;
            case LocationEvent.USER_DENIED_LOCATION_SETTINGS_CHANGE:
                SettingsChangeDenied();
                break;
            case LocationEvent.USER_ALLOWED_LOCATION_SETTINGS_CHANGE:
                SettingsChangeAllowed();
                break;
            case LocationEvent.USER_LOCATION_SETTINGS_VALID:
                SettingsChangeValid();
                break;
        }
    }

    public void WaitingForLocation() => SendStep("waiting_for_location");

    public void LocationTimeout() => SendStep("location_timeout");

    public void LocationSuccessInTime() => SendStep("location_success_in_time");

    public void PermissionsDenied() => SendPermissions("permissions_denied");

    public void PermissionsAllowed() => SendPermissions("permissions_allowed");

    public void PermissionsValid() => SendPermissions("permissions_valid");

    public void SettingsChangeDenied() => SendSettingsChange("settings_change_change_denied");

    public void SettingsChangeAllowed() => SendSettingsChange("settings_change_change_allowed");

    public void SettingsChangeValid() => SendSettingsChange("settings_valid");

    public void ReloadClick() => SendClick("reload");

    public void SettingsClick() => SendClick("settings");

    public void HelpClick() => SendClick("help");

    private static Configuration? Find(Ged ged, string key)
    {
        var row = ged.Find<Configuration>(key);
        if (row == null)
            s_log.Error(() => $"No config entry for: {key}, using default value!");

        return row;
    }

    private void SendStep(string step)
    {
        if (_enabled)
            AnalyticsEvents.FtueEvent(Chapter, step);
    }

    private void SendPermissions(string status)
    {
        if (_enabled)
            AnalyticsEvents.LocationPermissions(status);
    }

    private void SendSettingsChange(string status)
    {
        if (_enabled)
            AnalyticsEvents.LocationSettingsChange(status);
    }

    private void SendClick(string selected)
    {
        if (_enabled && IsClickAnalyticAllowed)
            AnalyticsEvents.UnableToLocatePopup(selected);
    }
}
