namespace Ashmere.Model;

using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.ModelFramework;

/// <summary>Reports a popup that opened.</summary>
public sealed class PopupAnalyticsCommand : ModelCommand, IReadOnlyModelCommand, IOmitModelAnalyticsCommand
{
    public Dictionary<string, string>? PopupInfo;
    public int BatteryLevel;

    /// <summary>Seconds.</summary>
    public int RealtimeSinceStartup;

    public PopupAnalyticsCommand() { }

    public PopupAnalyticsCommand(Dictionary<string, string>? popupInfo, int batteryLevel, int realtimeSinceStartup)
    {
        PopupInfo = popupInfo;
        BatteryLevel = batteryLevel;
        RealtimeSinceStartup = realtimeSinceStartup;
    }

    public override void Execute(ModelCommandContext context)
    {
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField(nameof(BatteryLevel), BatteryLevel);
        analytics.RecordField(nameof(RealtimeSinceStartup), RealtimeSinceStartup);
        foreach (var (key, value) in PopupInfo ?? [])
            analytics.RecordField(key, value);
    }
}
