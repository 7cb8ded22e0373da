namespace Bundler.Source;

using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>
/// Fills the gap between two rows of a grid that are numbers of one curve, so that designers write its corners only:
/// "Reward.5" and then "..10" gives the rows 6 to 10, and every number in their cells grows evenly.
/// </summary>
internal static partial class Series
{
    private const string Mark = "..";

    public static bool IsEnd(string id) => id.StartsWith(Mark);

    /// <summary>The rows after the first one up to the last; null when the two are no ends of a curve.</summary>
    /// <param name="end">The row that was written as "..10".</param>
    public static List<RowSource>? Fill(RowSource start, RowSource end)
    {
        var number = LastNumber().Match(start.Id);
        if (!int.TryParse(number.Value, out var first)
            || !int.TryParse(end.Id[Mark.Length..], out var last) || last <= first)
            return null;

        var rows = new List<RowSource>();
        for (var i = first + 1; i <= last; i++)
        {
            var row = new RowSource(end.Line, start.Id[..number.Index] + i) { Bases = end.Bases.Length > 0 ? end.Bases : start.Bases };
            foreach (var (name, field) in start.Fields.Concat(end.Fields).DistinctBy(field => field.Key))
                row.Fields.Add(name, Mix(field, end.Fields.GetValueOrDefault(name), (decimal)(i - first) / (last - first)));
            rows.Add(row);
        }
        return rows;
    }

    /// <summary>An empty cell keeps the value of the row above, like everything in a cell that isn't a number.</summary>
    private static FieldSource Mix(FieldSource start, FieldSource? end, decimal share)
    {
        if (end == null)
            return start;
        var numbers = Number().Matches(start.Text);
        var index = 0;
        return new FieldSource(end.Line, numbers.Count != Number().Count(end.Text)
            ? end.Text
            : Number().Replace(end.Text, to => Mix(numbers[index++].Value, to.Value, share)));
    }

    /// <summary>As exact as the numbers were written: 1 to 2 gives whole numbers, 1.00 to 2.00 hundredths.</summary>
    private static string Mix(string from, string to, decimal share)
    {
        var (a, b) = (Parse(from), Parse(to));
        return decimal.Round(a + (b - a) * share, Math.Max(a.Scale, b.Scale), MidpointRounding.AwayFromZero)
            .ToString(CultureInfo.InvariantCulture);
    }

    private static decimal Parse(string number) => decimal.Parse(number.Replace("_", ""), CultureInfo.InvariantCulture);

    /// <summary>Numbers that stand alone: not the 9 of Lantern9.</summary>
    [GeneratedRegex(@"(?<![\w.])-?\d+(_\d{3})*(\.\d+)?(?!\w)")]
    private static partial Regex Number();

    [GeneratedRegex(@"\d+$")]
    private static partial Regex LastNumber();
}
