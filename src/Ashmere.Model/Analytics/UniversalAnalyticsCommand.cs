namespace Ashmere.Model.Analytics;

using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.ModelFramework;

/// <summary>Reports an event of the game's own making.</summary>
public sealed class UniversalAnalyticsCommand : ModelCommand, IReadOnlyModelCommand, IOmitModelAnalyticsCommand
{
    public string CustomEventType = "";
    public Dictionary<string, string>? CustomEventDictionary;

    public UniversalAnalyticsCommand() { }

    public UniversalAnalyticsCommand(string customEventType, Dictionary<string, string>? customEventDictionary)
    {
        CustomEventType = customEventType;
        CustomEventDictionary = customEventDictionary;
    }

    public override void Execute(ModelCommandContext context)
    {
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField(nameof(CustomEventType), CustomEventType);
        foreach (var (key, value) in CustomEventDictionary ?? [])
            analytics.RecordField(key, value);
    }
}
