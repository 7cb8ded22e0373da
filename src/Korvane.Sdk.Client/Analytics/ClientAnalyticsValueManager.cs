namespace Korvane.Sdk.Analytics.Callback;

using System.Globalization;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;

/// <summary>Remembers the first launch in the device's preferences.</summary>
public sealed class ClientAnalyticsValueManager(int activeMinutesSinceFirstLaunch, int queryIntervalMinutes, int queryDelaySeconds)
    : AnalyticsValueManager(activeMinutesSinceFirstLaunch, queryIntervalMinutes, queryDelaySeconds)
{
    private const string FirstLaunchPreference = "pltv_FirstLaunchTimestamp";

    public static IAnalyticsValueManager CreateDefault() => new ClientAnalyticsValueManager(1440, 15, 10);

    protected override long GetFirstLaunchUtcTimestamp()
    {
        var preferences = World.Current.Use<Preferences>();
        if (long.TryParse(preferences.GetText(FirstLaunchPreference), CultureInfo.InvariantCulture, out var stored) && stored != 0)
            return stored;

        var now = DeviceClock.NowMs;
        preferences.Set(FirstLaunchPreference, now.ToString(CultureInfo.InvariantCulture));
        return now;
    }
}
