namespace Korvane.Sdk.Analytics.Model;

public static class EventTypes
{
    public const string Iap = "iap";
}
