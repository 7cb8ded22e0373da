namespace Bundler.Source;

using System.Data;
using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>
/// The lines of a grid that stand for many rows, such as those of a calendar: "repeat y = 27..37" writes all lines below it
/// once for each of these years, and {y+1} in them becomes the number that it gives.
/// </summary>
internal sealed partial class Repetition
{
    private readonly List<(string Name, int First, int Last)> _counters;
    private readonly List<(SourceLine Line, string Text)> _lines = [];

    private Repetition(List<(string Name, int First, int Last)> counters) => _counters = counters;

    /// <summary>Null when the text begins no repetition.</summary>
    public static Repetition? Read(string text) =>
        Heading().Match(text) is { Success: true } heading
            ? new Repetition([.. Counter().Matches(heading.Groups[1].Value).Select(counter => (
                counter.Groups[1].Value, Parse(counter.Groups[2]), Parse(counter.Groups[3])))])
            : null;

    public void Add(SourceLine line, string text) => _lines.Add((line, text));

    /// <exception cref="FormatException">An expression makes no sense.</exception>
    public IEnumerable<(SourceLine Line, string Text)> Write() => Write([]);

    /// <summary>The last counter runs fastest.</summary>
    private IEnumerable<(SourceLine Line, string Text)> Write(Dictionary<string, int> values)
    {
        if (values.Count == _counters.Count)
            return _lines.Select(line => (line.Line, Expression().Replace(line.Text, found => Calculate(found.Groups[1].Value, values))));
        var (name, first, last) = _counters[values.Count];
        return Enumerable.Range(first, last - first + 1).SelectMany(value => Write(new(values) { [name] = value }));
    }

    private static string Calculate(string expression, Dictionary<string, int> values)
    {
        try
        {
            var numbers = Name().Replace(expression, name => values[name.Value].ToString(CultureInfo.InvariantCulture));
            return Convert.ToString(new DataTable().Compute(numbers, null), CultureInfo.InvariantCulture)!;
        }
        catch (Exception error) when (error is KeyNotFoundException or InvalidExpressionException)
        {
            throw new FormatException($"{{{expression}}} can't be calculated");
        }
    }

    private static int Parse(Group number) => int.Parse(number.Value, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"^repeat ((?:(?:, )?\w+ = \d+\.\.\d+)+)$")]
    private static partial Regex Heading();

    [GeneratedRegex(@"(\w+) = (\d+)\.\.(\d+)")]
    private static partial Regex Counter();

    [GeneratedRegex(@"\{([^}]+)\}")]
    private static partial Regex Expression();

    [GeneratedRegex("[A-Za-z]+")]
    private static partial Regex Name();
}
