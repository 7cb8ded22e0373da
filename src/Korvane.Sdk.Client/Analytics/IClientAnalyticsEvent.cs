namespace Korvane.Sdk.Analytics.Client;

public interface IClientAnalyticsEvent
{
    ClientAnalyticsEventType EventType { get; }

    IReadOnlyDictionary<ClientAnalyticsProperty, string> Properties { get; }

    /// <summary>Sets one property to the value's text and answers the same event.</summary>
    IClientAnalyticsEvent AddProperty(ClientAnalyticsProperty property, object value);

    /// <summary>Hands the finished event over; its producer doesn't touch it any more.</summary>
    void Send();
}
