namespace Korvane.Sdk.Math;

/// <summary>Converts between dates and the model's time, milliseconds since 1970 in universal time.</summary>
public static class DateTimeExtensions
{
    public static readonly DateTime UnixEpoch = DateTime.UnixEpoch;

    /// <summary>A date of unspecified kind counts as local time.</summary>
    public static long ToUnixTimeMilliseconds(this DateTime dateTime) =>
        (dateTime.ToUniversalTime() - UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;

    public static long ToUnixTimeSeconds(this DateTime dateTime) =>
        (dateTime.ToUniversalTime() - UnixEpoch).Ticks / TimeSpan.TicksPerSecond;

    public static DateTime FromUnixTimeMilliseconds(long unixTimeMilliseconds) =>
        UnixEpoch.AddTicks(unixTimeMilliseconds * TimeSpan.TicksPerMillisecond);
}
