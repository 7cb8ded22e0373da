namespace Korvane.Sdk.Analytics.Client;

using System.Reflection;

public static class ClientAnalyticsEventTypeExtensions
{
    private static readonly HashSet<ClientAnalyticsEventType> s_sendAlways =
    [
        .. typeof(ClientAnalyticsEventType).GetFields(BindingFlags.Public | BindingFlags.Static)
            .Where(value => value.IsDefined(typeof(SendAlwaysAttribute)))
            .Select(value => (ClientAnalyticsEventType)value.GetValue(null)!),
    ];

    public static bool SendAlways(this ClientAnalyticsEventType type) => s_sendAlways.Contains(type);

    /// <summary>The one name that files, messages and captured events carry.</summary>
    public static string GetName(this ClientAnalyticsEventType type) => type switch
    {
        ClientAnalyticsEventType.Integrations => nameof(ClientAnalyticsEventType.Integrations),
        ClientAnalyticsEventType.SocialLogin => nameof(ClientAnalyticsEventType.SocialLogin),
        _ => type.ToString(),
    };
}
