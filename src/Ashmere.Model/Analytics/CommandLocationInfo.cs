namespace Ashmere.Model;

using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.Math;

/// <summary>Where the device was when a command was given.</summary>
public sealed class CommandLocationInfo
{
    private const long Parts = 10_000_000;

    public FixedPoint Altitude;
    public FixedPoint HorizontalAccuracy;
    public FixedPoint VerticalAccuracy;
    public FixedPoint Longitude;
    public FixedPoint Latitude;
    public long TimestampUtc;
    public string? EventType;

    /// <summary>The latest place, or null. The client sets it once the device may tell.</summary>
    public static Func<CommandLocationInfo?> ProvideLocation { get; set; } = () => null;

    public void SaveToAnalytics(IRecordable recordable)
    {
        recordable.RecordField(FormatFieldName(nameof(Altitude)), GetValueForEvent(Altitude));
        recordable.RecordField(FormatFieldName(nameof(HorizontalAccuracy)), GetValueForEvent(HorizontalAccuracy));
        recordable.RecordField(FormatFieldName(nameof(VerticalAccuracy)), GetValueForEvent(VerticalAccuracy));
        recordable.RecordField(FormatFieldName(nameof(Longitude)), GetValueForEvent(Longitude));
        recordable.RecordField(FormatFieldName(nameof(Latitude)), GetValueForEvent(Latitude));
        recordable.RecordField(FormatFieldName(nameof(TimestampUtc)), TimestampUtc);
    }

    public static string FormatFieldName(string key) => "location" + key;

    /// <summary>Events carry whole numbers, so degrees and metres are given in ten-millionths.</summary>
    public static long GetValueForEvent(FixedPoint value) => value.Value * Parts / FixedPoint.Scale;

    /// <summary>Buildings have finer places than fixed-point numbers could tell.</summary>
    public static long GetValueForEvent(double value) => (long)Math.Round(value * Parts);
}
