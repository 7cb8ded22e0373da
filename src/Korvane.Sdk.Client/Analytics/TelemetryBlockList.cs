namespace Korvane.Sdk.Analytics.Client;

/// <summary>
/// The events that the game's operators don't want, written as "Type|Type=text in the message|LogEntryCap=number".
/// </summary>
internal sealed class TelemetryBlockList
{
    private readonly Dictionary<ClientAnalyticsEventType, List<string>> _filters = [];

    public TelemetryBlockList(string text)
    {
        foreach (var entry in text.Split('|'))
        {
            var parts = entry.Split('=', 2);
            if (!Enum.TryParse<ClientAnalyticsEventType>(parts[0], out var type))
                continue;

            var filter = parts.Length > 1 ? parts[1] : "";
            if (type != ClientAnalyticsEventType.LogEntryCap)
                (_filters.TryGetValue(type, out var filters) ? filters : _filters[type] = []).Add(filter);
            else if (long.TryParse(filter, out var cap))
                LogEntryCap = cap;
        }
    }

    /// <summary>The most log entries a minute, if the text sets one.</summary>
    public long? LogEntryCap { get; }

    public bool Blocks(ClientAnalyticsEvent analyticsEvent) =>
        _filters.TryGetValue(analyticsEvent.EventType, out var filters)
        && filters.Exists(analyticsEvent.Properties.GetValueOrDefault(ClientAnalyticsProperty.Message, "").Contains);
}
