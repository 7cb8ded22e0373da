namespace Ashmere.Client.Services;

using Korvane.Sdk.Analytics.Client;

/// <summary>Tells the makers how outside services do: whether they took what the game sent them, and how often players see support.</summary>
public sealed class ServiceTelemetry : WorldService
{
    /// <summary>Takes them to the makers.</summary>
    public Action<ClientAnalyticsEventType, Dictionary<ClientAnalyticsProperty, object>>? Sender { private get; set; }

    public static void Send(string service, string subtype) => World.Current.Use<ServiceTelemetry>().Send(service, subtype, []);

    /// <param name="eventName">What was sent; empty for the session with the service.</param>
    /// <param name="error">Empty when the service took it.</param>
    public static void Report(MeasuringServices service, string eventName, string error)
    {
        var (subtype, status) = (eventName.Length > 0 ? "Event" : "Session", error.Length > 0 ? "Failure" : "Success");
        var more = new Dictionary<ClientAnalyticsProperty, object>();
        if (service == MeasuringServices.Adjust)
        {
            more[ClientAnalyticsProperty.Adjust_Status] = status;
            if (eventName.Length > 0)
                more[ClientAnalyticsProperty.Adjust_EventToken] = eventName;
        }
        else if (service == MeasuringServices.Appsflyer)
        {
            more[ClientAnalyticsProperty.Appsflyer_Status] = status;
            if (error.Length > 0)
                more[ClientAnalyticsProperty.Appsflyer_ErrorMessage] = error;
        }
        else
        {
            return;
        }

        World.Current.Use<ServiceTelemetry>().Send(service.ToString(), subtype, more);
    }

    /// <summary>How far the player has come with tying his game to an account.</summary>
    public static void SendLogin(string status, string message = "")
    {
        var properties = new Dictionary<ClientAnalyticsProperty, object> { [ClientAnalyticsProperty.Status] = status };
        if (message.Length > 0)
            properties[ClientAnalyticsProperty.Message] = message;
        World.Current.Use<ServiceTelemetry>().Sender?.Invoke(ClientAnalyticsEventType.ClubOnboardingComplete, properties);
    }

    private void Send(string service, string subtype, Dictionary<ClientAnalyticsProperty, object> more)
    {
        more[ClientAnalyticsProperty.DataType] = service;
        more[ClientAnalyticsProperty.Subtype] = subtype;
        Sender?.Invoke(ClientAnalyticsEventType.Integrations, more);
    }
}
