namespace Korvane.Sdk.Analytics.Client;

using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Globalization;

/// <summary>
/// A telemetry event. The telemetry manager reuses events: one belongs to its producer until it is sent, and to the
/// manager's worker from then on.
/// </summary>
public sealed class ClientAnalyticsEvent : IClientAnalyticsEvent
{
    private const int SessionTokenLength = 18;

    private readonly OrderedDictionary<ClientAnalyticsProperty, string> _properties = [];
    private ConcurrentQueue<ClientAnalyticsEvent>? _writeQueue;

    public ClientAnalyticsEvent()
    {
    }

    public ClientAnalyticsEvent(string eventType) => EventType = Enum.Parse<ClientAnalyticsEventType>(eventType);

    public ClientAnalyticsEventType EventType { get; private set; }

    public IReadOnlyDictionary<ClientAnalyticsProperty, string> Properties => _properties;

    /// <summary>Two bytes, eight bytes and two joined words in hexadecimal; empty for anything but a session's 18 bytes.</summary>
    public static string FormatSessionToken(byte[]? sessionToken)
    {
        if (sessionToken is not { Length: SessionTokenLength })
            return "";

        var bytes = sessionToken.AsSpan();
        var first = BinaryPrimitives.ReadInt16BigEndian(bytes);
        var second = BinaryPrimitives.ReadInt64LittleEndian(bytes[2..]);
        // A sum, not a join: a negative low word lowers the high one, and the backend's reports do the same.
        var third = ((long)BinaryPrimitives.ReadInt32LittleEndian(bytes[10..]) << 32) + BinaryPrimitives.ReadInt32LittleEndian(bytes[14..]);
        return $"{first:x4}-{second:x16}-{third:x16}";
    }

    public void Clear()
    {
        _properties.Clear();
        _writeQueue = null;
    }

    public void Init(ClientAnalyticsEventType eventType, DateTime time, ConcurrentQueue<ClientAnalyticsEvent>? writeQueue,
        float timeSinceStartup, byte[]? sessionToken)
    {
        Clear();
        _writeQueue = writeQueue;
        EventType = eventType;
        AddProperty(ClientAnalyticsProperty.Time, time.ToString("o", CultureInfo.InvariantCulture));
        AddProperty(ClientAnalyticsProperty.TimeSinceStartup, timeSinceStartup.ToString("G7"));
        AddProperty(ClientAnalyticsProperty.SessionToken, FormatSessionToken(sessionToken));
    }

    public IClientAnalyticsEvent AddProperty(ClientAnalyticsProperty property, object value)
    {
        ArgumentNullException.ThrowIfNull(value);
        _properties[property] = value.ToString() ?? "";
        return this;
    }

    public void Send()
    {
        var queue = _writeQueue;
        _writeQueue = null;
        queue?.Enqueue(this);
    }

    public byte[] Finish() => this.GetClientAnalyticsPayload();
}
