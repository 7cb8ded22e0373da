namespace Korvane.Sdk.Analytics.Model;

using Korvane.Sdk.Iap;
using Vexo.Sdk;

public static class ModelAnalyticsExtensions
{
    public static void SendEventWithType(
        this IAnalyticService service, string eventType, Dictionary<string, string> properties) =>
        service.SendEvent(new AnalyticsEvent { EventType = eventType, Properties = properties });

    public static void SendPurchaseEvent(this IAnalyticService service, Purchase purchase) =>
        service.SendEventWithType(
            EventTypes.Iap, PurchaseAnalytics.GetPurchaseRecords(new AnalyzablePurchase(purchase)).PopRecords());
}
