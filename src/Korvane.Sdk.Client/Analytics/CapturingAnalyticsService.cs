namespace Korvane.Sdk.Analytics.Client;

using Korvane.Engine;
using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

/// <summary>Keeps the latest analytics events in memory, so that developers can read them in the running game.</summary>
public sealed class CapturingAnalyticsService : SceneComponent, IAnalyticService
{
    private const string ClientEventPrefix = "[Client] ";

    private readonly List<AnalyticsEvent> _capturedEvents = [];
    private CommandPipeline? _commandPipeline;

    public int MaxEventsToStore { get; set; } = 100;

    /// <summary>Captures the client's telemetry too.</summary>
    public void RegisterClientEvents(CommandPipeline pipeline)
    {
        _commandPipeline = pipeline;
        pipeline.OnSendAnalytics += CaptureClientAnalytics;
    }

    public void CaptureClientAnalytics(IClientAnalyticsEvent clientEvent) => SendEvent(ClientEventPrefix + clientEvent.EventType.GetName(),
        clientEvent.Properties.ToDictionary(property => property.Key.ToString(), property => property.Value));

    public Guid SendEvent(string eventType, Dictionary<string, string> properties)
    {
        SendEvent(new AnalyticsEvent { EventType = eventType, Properties = properties });
        return Guid.NewGuid();
    }

    public void SendEvent(AnalyticsEvent analyticsEvent)
    {
        _capturedEvents.Add(analyticsEvent);
        DropOldEvents();
    }

    public void RequestValue(long requestId, AnalyticsValueType valueType)
    {
    }

    /// <summary>The latest event first.</summary>
    public IEnumerable<AnalyticsEvent> GetCapturedEvents()
    {
        for (var i = _capturedEvents.Count - 1; i >= 0; i--)
            yield return _capturedEvents[i];
    }

    public int GetCapturedEventCount() => _capturedEvents.Count;

    public void SetCaptureEventCount(int newCount)
    {
        MaxEventsToStore = newCount;
        DropOldEvents();
    }

    public void ClearCapturedEvents() => _capturedEvents.Clear();

    protected override void OnDestroy()
    {
        if (_commandPipeline != null)
            _commandPipeline.OnSendAnalytics -= CaptureClientAnalytics;
    }

    private void DropOldEvents() => _capturedEvents.RemoveRange(0, int.Max(0, _capturedEvents.Count - MaxEventsToStore));
}
