/*
 * Turns text into a boxed value of the type asked for. Read picks the form by type, and numbers of
 * every kind go through ReadNumber, which multiplies the factors as decimals. Text that doesn't
 * fit ends in a FormatException, which TryRead turns into false.
 */
namespace Bundler.Tables;

using System.Globalization;
using System.Text.RegularExpressions;
using Korvane.Sdk.Math;

/// <summary>
/// Reads single values as designers write them. Numbers may have digit separators (10_000), be products (3 * 24 * 60) and,
/// where fractions are allowed, percentages; moments are dates in UTC (2027-03-01 18:00), or the second Friday of a month
/// (2027-03 Fri 2 18:00), and days later (2027-03-01 + 9 days).
/// </summary>
internal static partial class ValueReader
{
    /// <summary>
    /// In the order of DayOfWeek, where Sunday is 0, because TryReadMoment subtracts one from the
    /// other.
    /// </summary>
    private static readonly string[] s_weekdays = ["Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"];

    /// <exception cref="FormatException">Says why the text isn't a value of the type.</exception>
    public static object Read(Type type, string text)
    {
        if (type == typeof(string))
            return text;
        if (type == typeof(bool))
            return ReadBool(text);
        if (type == typeof(FixedPoint))
            return (FixedPoint)(double)ReadNumber(text);
        if (type == typeof(float) || type == typeof(double))
            return Convert.ChangeType(ReadNumber(text), type, CultureInfo.InvariantCulture);
        // Moments become Unix milliseconds. Other text gives null here and goes on to ReadInteger,
        // so a long takes both 2027-03-01 and 3 * 24 * 60.
        if (type == typeof(long) && TryReadMoment(text) is { } moment)
            return moment;
        if (type == typeof(int) || type == typeof(long) || type == typeof(byte))
            return ReadInteger(type, text);
        if (type == typeof(Guid))
            return Guid.TryParse(text, out var guid) ? guid : throw new FormatException($"\"{text}\" is no GUID");
        // Enum.Parse alone would also take numbers and lists with commas, so only exact names,
        // case included, get that far.
        if (type.IsEnum)
            return Enum.GetNames(type).Contains(text)
                ? Enum.Parse(type, text)
                : throw new FormatException($"\"{text}\" is none of {string.Join(", ", Enum.GetNames(type))}");
        throw new FormatException($"values of type {type.Name} can't be written in tables");
    }

    public static bool TryRead(Type type, string text, out object? value)
    {
        try
        {
            value = Read(type, text);
            return true;
        }
        catch (FormatException)
        {
            value = null;
            return false;
        }
    }

    private static bool ReadBool(string text) => text switch
    {
        "yes" => true,
        "no" => false,
        _ => throw new FormatException($"\"{text}\" is neither yes nor no"),
    };

    private static object ReadInteger(Type type, string text)
    {
        var number = ReadNumber(text);
        // The conversion below would round 2.5 to 2 silently, so fractions are refused first. Only
        // the product counts: 50% * 10 is 5 and passes.
        if (number != decimal.Truncate(number))
            throw new FormatException($"\"{text}\" must be a whole number");
        try
        {
            return Convert.ChangeType(number, type, CultureInfo.InvariantCulture);
        }
        catch (OverflowException)
        {
            // A byte of 300 ends here. It has to be a FormatException, as TryRead catches nothing
            // else.
            throw new FormatException($"{text} is too large or too small");
        }
    }

    private static decimal ReadNumber(string text)
    {
        var product = 1m;
        foreach (var factor in text.Replace("_", "").Split('*', StringSplitOptions.TrimEntries))
        {
            var isPercentage = factor.EndsWith('%');
            if (!decimal.TryParse(
                    factor.TrimEnd('%'), NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint,
                    CultureInfo.InvariantCulture, out var number))
                throw new FormatException($"\"{text}\" is no number");
            product *= isPercentage ? number / 100 : number;
        }
        return product;
    }

    private static long? TryReadMoment(string text)
    {
        if (Moment().Match(text) is not { Success: true } parts)
            return null;
        var weekday = parts.Groups["weekday"];
        // A weekday is counted from the first of its month. AssumeUniversal keeps out the time
        // zone of the machine. A day that doesn't exist, such as 2027-02-30, gives null, and
        // ReadInteger then refuses the text.
        if (!DateTimeOffset.TryParseExact(
                $"{parts.Groups["month"]}-{(weekday.Success ? "1" : parts.Groups["day"])} {(parts.Groups["hour"] is { Success: true } hour ? hour : "00:00")}",
                "yyyy-M-d HH:mm", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var moment))
            return null;
        // For 2027-03 Fri 2, the 1st is a Monday: (5 - 1 + 7) % 7 = 4 days lead to the first
        // Friday, and 7 * (2 - 1) more to the 12th. The + 7 keeps the remainder from going
        // negative.
        if (weekday.Success)
            moment = moment.AddDays((Array.IndexOf(s_weekdays, weekday.Value) - (int)moment.DayOfWeek + 7) % 7 + 7 * (GetNumber("week") - 1));
        return moment.AddDays(GetNumber("later")).ToUnixTimeMilliseconds();

        // A group that matched nothing counts as 0, so no days are added.
        int GetNumber(string group) => int.TryParse(parts.Groups[group].Value, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    [
        GeneratedRegex(
            @"^(?<month>\d{4}-\d\d?)(-(?<day>\d\d?)| (?<weekday>Sun|Mon|Tue|Wed|Thu|Fri|Sat) (?<week>[1-5]))( (?<hour>\d\d:\d\d))?( \+ (?<later>\d+) days)?$",
            RegexOptions.ExplicitCapture)
    ]
    private static partial Regex Moment();
}
