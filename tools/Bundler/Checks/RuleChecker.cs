namespace Bundler.Checks;

using System.Globalization;
using Ashmere.Model;
using Ashmere.Model.Content;
using Bundler.Source;
using Bundler.Tables;
using Korvane.Sdk.Math;

/// <summary>
/// Holds the rows against the designers' own rules, lines like "ClipSize = 1..200" under [rules Weapon]. They catch what
/// a field's type can't: numbers out of range, and texts that should name something.
/// </summary>
internal sealed class RuleChecker(List<BuiltRecord> records, ICollection<string> textKeys, Problems problems)
{
    public const string SectionPrefix = "rules ";

    /// <summary>Rows come before classes and choices of the same name.</summary>
    private static readonly ILookup<string, Type> s_types = typeof(Ged).Assembly.GetTypes()
        .OrderByDescending(type => type.IsAssignableTo(typeof(IGedItem)))
        .ToLookup(type => type.Name);

    private readonly ILookup<Type, BuiltRecord> _records = records.ToLookup(record => record.Record.GetType());
    private readonly Dictionary<string, HashSet<string>> _names = [];

    /// <summary>What comes again with another number has the texts of the first: Event.Midsummer28.Title is Event.Midsummer.Title.</summary>
    public Dictionary<string, string> SharedTexts { get; } = [];

    public void Check(SectionSource section)
    {
        var type = s_types[section.Name[SectionPrefix.Length..]].FirstOrDefault(type => !type.IsEnum);
        if (type == null)
        {
            problems.Add(section.Line, "there is no such table");
            return;
        }

        foreach (var row in section.Rows)
        {
            var isTunable = type == typeof(Configuration) || type == typeof(FTUEConfiguration);
            if (!isTunable && row.Id != "Id" && RecordType.Of(type).Find(row.Id) == null)
                problems.Add(row.Line, $"{type.Name} has no field {row.Id}");
            else if (row.Fields.GetValueOrDefault("Value") is not { Text.Length: > 0 } rule)
                problems.Add(row.Line, "a rule is written as Field = rule");
            else
                foreach (var record in _records[type].Where(record => !isTunable || record.Id == row.Id))
                    Check(record, isTunable ? "Value" : row.Id, rule);
        }
    }

    private void Check(BuiltRecord record, string field, FieldSource rule)
    {
        var value = field switch
        {
            "Value" => record.Fields["Value"].Text,
            "Id" => record.Id,
            _ => RecordType.Of(record.Record.GetType()).Find(field)!.Get(record.Record) switch
            {
                IGedItem reference => reference.Id,
                var other => other ?? "",
            },
        };
        try
        {
            // A number that is written as a text may be left out, but no tunable may.
            var isLeftOut = value is "" && field != "Value";
            foreach (var term in rule.Text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
                if (!(isLeftOut && term.Contains("..")) && FindFault(value, term, rule.Line) is { } fault)
                    problems.Add(record.GetLine(field), $"{record.Id}: {(field == "Value" ? "the value" : field)} {fault}");
        }
        catch (FormatException error)
        {
            problems.Add(rule.Line, error.Message);
        }
    }

    private string? FindFault(object value, string term, SourceLine line)
    {
        if (term.Split("..") is [var low, var high])
            return IsInRange(value, low, high) ? null : $"must be in {term}";

        var text = value.ToString()!;
        if (term == "required")
            return text.Length > 0 ? null : "is missing";
        if (text.Length == 0)
            return null;
        if (term.Split(' ', 2) is ["text", ..] parts)
        {
            var (key, shared) = (GetKey(text), GetKey(text.TrimEnd([.. "0123456789"])));
            if (!textKeys.Contains(key) && textKeys.Contains(shared))
                SharedTexts[key] = shared;
            else if (!textKeys.Contains(key))
                return $"needs a text {key} in en-US";
            return null;

            string GetKey(string name) => parts.Length == 1 ? name : parts[1].Replace("{0}", name);
        }

        var isEach = term.StartsWith("each ");
        var sources = isEach ? term[5..] : term;
        var names = GetNames(sources, line);
        var unknown = (isEach ? text.Split(' ', StringSplitOptions.RemoveEmptyEntries) : [text])
            .FirstOrDefault(name => !names.Contains(name));
        return unknown == null ? null : $"\"{unknown}\" names no {sources}{Spelling.Suggest(unknown, names)}";
    }

    /// <exception cref="FormatException">The rule itself makes no sense.</exception>
    private static bool IsInRange(object value, string low, string high)
    {
        var (least, most) = (Parse(low, double.MinValue), Parse(high, double.MaxValue));
        var number = value switch
        {
            FixedPoint fixedPoint => (double)fixedPoint,
            string text => ValueReader.TryRead(typeof(double), text, out var parsed) ? (double)parsed! : double.NaN,
            IConvertible other => other.ToDouble(CultureInfo.InvariantCulture),
            _ => throw new FormatException("only a number has a range"),
        };
        return number >= least && number <= most;

        static double Parse(string text, double none) => text.Length == 0 ? none : (double)ValueReader.Read(typeof(double), text);
    }

    /// <summary>The names that a term like "Gacha.Name or LootList.Name" allows.</summary>
    private HashSet<string> GetNames(string term, SourceLine line)
    {
        if (_names.TryGetValue(term, out var names))
            return names;

        _names.Add(term, names = []);
        foreach (var source in term.Split(" or ", StringSplitOptions.TrimEntries))
            if (source[0] == '"')
                names.Add(source.Trim('"'));
            else
                names.UnionWith(FindNames(source, line));
        return names;
    }

    private IEnumerable<string> FindNames(string source, SourceLine line)
    {
        if (source == nameof(TalentBase))
            return TalentBase.Names;
        if (source == nameof(QuestHook))
            return typeof(QuestHook).GetFields().Select(hook => (string)hook.GetRawConstantValue()!);
        var (table, field) = source.Split('.', 2) is [var head, var tail] ? (head, tail) : (source, "Id");
        var member = s_types[table].Where(type => !type.IsEnum).Select(type => RecordType.Of(type).Find(field)).FirstOrDefault();
        if (s_types[table].FirstOrDefault(type => type.IsEnum || field == "Id" || member != null) is not { } type)
            problems.Add(line, $"there is no {source} to name");
        else if (type.IsEnum)
            return Enum.GetNames(type);
        else
            return _records[type].Select(record => member == null ? record.Id : member.Get(record.Record)?.ToString() ?? "")
                .SelectMany(value => field == "Tags" ? value.Split(' ') : [value]);
        return [];
    }
}
