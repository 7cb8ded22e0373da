/*
 * Sends events and asks for computed values, whose answers arrive later rather than as return
 * values.
 */
namespace Vexo.Sdk;

public interface IAnalyticService
{
    Guid SendEvent(string eventType, Dictionary<string, string> properties);

    void SendEvent(AnalyticsEvent analyticsEvent);

    void RequestValue(long requestId, AnalyticsValueType valueType);
}

public enum AnalyticsValueType : byte
{
    Unknown = 0,

    /// <summary>The player's predicted lifetime value.</summary>
    Pltv = 1,
}

/// <summary>
/// Numbered differently from ModerationStatus, where 2 is Fail, not Timeout.
/// </summary>
public enum AnalyticsResponseStatus : byte
{
    Unknown = 0,
    OK = 1,
    Timeout = 2,
    TooManyRequests = 3,
    Error = 4,
    Disabled = 5,
}
