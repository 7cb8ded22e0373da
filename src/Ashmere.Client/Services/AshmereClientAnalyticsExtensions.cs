namespace Ashmere.Client.Services;

using Korvane.Sdk.Analytics.Client;

/// <summary>Builds the telemetry events of the game's flow.</summary>
public static class AshmereClientAnalyticsExtensions
{
    public static void SendClientAnalytics(this ClientAnalyticsManager manager, ClientAnalyticsEventType eventType,
        Dictionary<ClientAnalyticsProperty, object> properties)
    {
        var analyticsEvent = manager.CreateEvent(eventType).AddProperty(ClientAnalyticsProperty.ClientEventType, eventType.GetName());
        foreach (var (property, value) in properties)
            analyticsEvent.AddProperty(property, value);

        analyticsEvent.Send();
    }

    public static void SendBootSequenceAnalyticEvent(this ClientAnalyticsManager manager, string bootSequenceEventName,
        Dictionary<ClientAnalyticsProperty, object>? extraProperties) =>
        manager.SendClientAnalytics(ClientAnalyticsEventType.BootSequence,
            new Dictionary<ClientAnalyticsProperty, object>(extraProperties ?? []) { [ClientAnalyticsProperty.BootSequenceEventName] = bootSequenceEventName });

    public static void SendIdfaAnalyticEvent(this ClientAnalyticsManager manager, int location, string popupType, string action) =>
        manager.SendClientAnalytics(ClientAnalyticsEventType.IdfaPopup, new Dictionary<ClientAnalyticsProperty, object>
        {
            [ClientAnalyticsProperty.IdfaPopupLocation] = location,
            [ClientAnalyticsProperty.IdfaPopupType] = popupType,
            [ClientAnalyticsProperty.IdfaPopupAction] = action,
        });
}
