namespace Ashmere.UX;

using Korvane.Sdk.UX.Globalization;

/// <summary>Writes times and dates in the player's language.</summary>
public static class DateTimeHelpers
{
    public static string LocalizeTime(long timeLeftMs) => LocalizeTime(ToSpan(timeLeftMs), useTotalSeconds: false);

    public static string LocalizeTime(TimeSpan timeLeft, bool useTotalSeconds) => LocalizeTime(Localization.Instance, timeLeft, useTotalSeconds);

    /// <summary>The two largest units of what is left.</summary>
    /// <param name="texts">The language to write in.</param>
    /// <param name="timeLeft">What is left.</param>
    /// <param name="useTotalSeconds">Whether the last second shows its fractions.</param>
    public static string LocalizeTime(LocalizationProviderBase texts, TimeSpan timeLeft, bool useTotalSeconds) => timeLeft switch
    {
        { TotalDays: >= 1 } => texts.GetText("TimeFormat.d.h", (int)timeLeft.TotalDays, timeLeft.Hours),
        { TotalHours: >= 1 } => texts.GetText("TimeFormat.h.m", (int)timeLeft.TotalHours, timeLeft.Minutes),
        { TotalMinutes: >= 1 } => texts.GetText("TimeFormat.m.s", (int)timeLeft.TotalMinutes, timeLeft.Seconds),
        { TotalSeconds: < 1 } when useTotalSeconds => texts.GetText("TimeFormat.s", timeLeft.TotalSeconds.ToString("0.##", texts.Culture)),
        _ => texts.GetText("TimeFormat.s", (int)timeLeft.TotalSeconds),
    };

    public static string LocalizeTimeInMinutes(long timeLeftMs)
    {
        var timeLeft = ToSpan(timeLeftMs);
        return timeLeft.TotalMinutes > 1
            ? Localization.Instance.GetText("TimeFormat.m", (int)timeLeft.TotalMinutes)
            : Localization.Instance.GetText("TimeFormat.s", (int)timeLeft.TotalSeconds);
    }

    /// <summary>How long ago something was, in words. Below the limit it was a moment ago.</summary>
    public static string PrettyDateTime(TimeSpan span, double momentAgoLimitSeconds)
    {
        if (span.TotalSeconds < momentAgoLimitSeconds)
            return Localization.Instance.GetText("PrettyTimeSpan.Moment");
        var days = (int)span.TotalDays;
        (var unit, var values) = span switch
        {
            { TotalDays: >= 365 } => ("YearsMonths", (object[])[days / 365, days % 365 / 30]),
            { TotalDays: >= 30 } => ("MonthsDays", [days / 30, days % 30]),
            { TotalDays: >= 1 } => ("DaysHours", [days, span.Hours]),
            { TotalHours: >= 1 } => ("HoursMinutes", [(int)span.TotalHours, span.Minutes]),
            { TotalMinutes: >= 1 } => ("Minutes", [(int)span.TotalMinutes]),
            _ => ("Seconds", [(int)span.TotalSeconds]),
        };
        return Localization.Instance.GetText("PrettyTimeSpan." + unit, values);
    }

    public static string PrettyDateTime(DateTime time, double momentAgoLimitSeconds) =>
        PrettyDateTime(DeviceClock.Source.GetUtcNow().UtcDateTime - time.ToUniversalTime(), momentAgoLimitSeconds);

    /// <summary>The coming midnight, in world time.</summary>
    public static DateTime Tomorrow(CommandPipeline pipeline) => DateTime.UnixEpoch.AddMilliseconds(pipeline.Time).Date.AddDays(1);

    /// <summary>The day where the player lives, as his language writes it; empty for a time that was never set.</summary>
    public static string PrettyDay(long timestampMs) => timestampMs < 1 ? "" : TimeZoneInfo.ConvertTime(
        DateTimeOffset.FromUnixTimeMilliseconds(timestampMs), DeviceClock.Source.LocalTimeZone).ToString("d", Localization.Instance.Culture);

    private static TimeSpan ToSpan(long milliseconds) => new(milliseconds * TimeSpan.TicksPerMillisecond);
}
