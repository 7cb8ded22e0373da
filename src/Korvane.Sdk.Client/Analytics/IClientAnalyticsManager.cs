namespace Korvane.Sdk.Analytics.Client;

using Vexo.Sdk;

/// <summary>Collects what happens in the client itself and brings it to the backend.</summary>
public interface IClientAnalyticsManager
{
    /// <summary>Whether optional telemetry is sent. Some events are always, see <see cref="SendAlwaysAttribute"/>.</summary>
    bool EnableAnalyticsEvents { get; set; }

    /// <summary>The events that are not wanted, as the game data list them.</summary>
    string? BlackListString { set; }

    /// <summary>A new event to fill and send. The caller decides whether it is wanted.</summary>
    IClientAnalyticsEvent CreateEvent(ClientAnalyticsEventType eventType);

    /// <summary>Calls back on the main thread when everything sent so far has been written.</summary>
    void FlushCache(Action onReady);

    void Initialize(ILoggingService log);

    /// <summary>Sends an event if it is wanted. Null and -1 leave a property out.</summary>
    void SendClientAnalytics(ClientAnalyticsEventType eventType, string? dataType, int size, string? modelName, long modelRefId, string? status);
}
