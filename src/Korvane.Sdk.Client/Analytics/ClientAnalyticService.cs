namespace Korvane.Sdk.Analytics.Client;

using Vexo.Sdk;

/// <summary>The backend reports when it executes the same commands.</summary>
public sealed class ClientAnalyticService : IAnalyticService
{
    public Guid SendEvent(string eventType, Dictionary<string, string> properties) => Guid.Empty;

    public void SendEvent(AnalyticsEvent analyticsEvent)
    {
    }

    public void RequestValue(long requestId, AnalyticsValueType valueType)
    {
    }
}
