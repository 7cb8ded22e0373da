namespace Korvane.Sdk.Analytics.Model;

using Vexo.Sdk;

public static class ModelAnalyticsExtensions
{
    public static void SendEventWithType(
        this IAnalyticService service, string eventType, Dictionary<string, string> properties) =>
        service.SendEvent(new AnalyticsEvent { EventType = eventType, Properties = properties });
}
