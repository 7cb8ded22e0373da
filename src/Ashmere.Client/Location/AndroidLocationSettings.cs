namespace Ashmere.Map;

using Korvane.Sdk.Logging;

/// <summary>The location plug-in's options, which the game data can change.</summary>
public sealed class AndroidLocationSettings
{
    private static readonly ILog s_log = LogManager.GetLogger<AndroidLocationSettings>();

    public bool EnableErrorLogs { get; } = Read("Android.Location.EnableErrorLogs", true);
    public bool EnableSettingsCheck { get; } = Read("Android.Location.EnableSettingsCheck", true);
    public bool EnableLocationModeCheck { get; } = Read("Android.Location.EnableLocationModeCheck", false);
    public bool EnableSettingsChangeUnavailableBypass { get; } = Read("Android.Location.EnableSettingsChangeUnavailableBypass", false);
    public bool EnabledUseLocationManagerOnResolutionRequired { get; } = Read("Android.Location.EnabledUseLocationManagerOnResolutionRequired", false);
    public bool EnableProvidersChangedListener { get; } = Read("Android.Location.EnableProvidersChangedListener", true);
    public bool EnableAllowHighAccuracyMode { get; } = Read("Android.Location.EnableAllowHighAccuracyMode", true);
    public bool EnableAllowGpsOnlyMode { get; } = Read("Android.Location.EnableAllowGpsOnlyMode", false);
    public bool EnableAllowBatterySavingMode { get; } = Read("Android.Location.EnableAllowBatterySavingMode", false);

    private static bool Read(string key, bool ifMissing)
    {
        if (Ged.Instance == null)
        {
            s_log.Error(() => $"Cannot get config for: {key}, Ged was null!");
            return ifMissing;
        }

        if (Ged.Instance.Find<Configuration>(key) is { } row)
            return row.BoolValue;

        s_log.Error(() => $"No config entry for: {key}, using default value!");
        return ifMissing;
    }
}
