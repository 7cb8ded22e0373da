namespace Bundler.Checks;

using System.Text.RegularExpressions;
using Ashmere.Model.Content;
using Bundler.Source;
using Bundler.Tables;
using Korvane.Sdk.Math;

/// <summary>Holds the keys that code asks for against the tunables and texts that exist.</summary>
internal sealed class KeyChecker(List<BuiltRecord> records, ICollection<string> textKeys, Problems problems)
{
    private static readonly Dictionary<string, Type> s_types = new()
    {
        ["string"] = typeof(string),
        ["int"] = typeof(int),
        ["long"] = typeof(long),
        ["bool"] = typeof(bool),
        ["float"] = typeof(float),
        ["FixedPoint"] = typeof(FixedPoint),
    };

    private readonly ILookup<Type, BuiltRecord> _records = records.ToLookup(record => record.Record.GetType());

    public void Check(KeyUse use)
    {
        if (use.Table == "Text")
        {
            if (!textKeys.Any(key => Regex.IsMatch(key, use.Pattern)))
                problems.Add(use.Line, $"content/en-US has no text {Describe(use)}");
            return;
        }

        var table = use.Table == "Config" ? typeof(Configuration) : typeof(FTUEConfiguration);
        var tunables = _records[table].Where(record => Regex.IsMatch(record.Id, use.Pattern)).ToArray();
        if (tunables.Length == 0)
            problems.Add(use.Line, $"{table.Name} sets no {Describe(use)}");
        foreach (var tunable in tunables)
            if (tunable.Fields.TryGetValue("Value", out var value) && s_types.TryGetValue(use.Type, out var type)
                && !ValueReader.TryRead(type, value.Text, out _))
                problems.Add(value.Line, $"{tunable.Id}: \"{value.Text}\" is no {use.Type}, as which it is read in {use.Line}");
    }

    private static string Describe(KeyUse use) => Regex.Unescape(use.Pattern[1..^1].Replace(".+", "…"));
}
