namespace Bundler.Source;

using System.Text.RegularExpressions;

/// <summary>Reads the designers' table files. docs/game-data.md shows the format.</summary>
internal sealed partial class TableParser(string file, Problems problems)
{
    private const string Template = "template ";
    private const string Defaults = "default";

    private readonly List<SectionSource> _sections = [];
    private SectionSource? _section;
    private Dictionary<string, FieldSource>? _fields;
    private List<RowSource>? _grid;
    private string[]? _columns;
    private Repetition? _repetition;

    public List<SectionSource> Parse(IEnumerable<string> lines)
    {
        var number = 0;
        foreach (var line in lines)
        {
            var text = Comment().Replace(line, "").TrimEnd();
            var source = new SourceLine(file, ++number);
            if (text.Length > 0)
                ParseLine(source, text.Trim(), indented: char.IsWhiteSpace(text[0]));
        }
        EndRepetition();
        return _sections;
    }

    // A comment starts with a hash and a blank, so that colours like #c04030 are values.
    [GeneratedRegex(@"^\s*#.*$|\s#(\s.*)?$")]
    private static partial Regex Comment();

    private void ParseLine(SourceLine line, string text, bool indented)
    {
        if (text[0] == '|' && _repetition != null && _columns != null)
        {
            _repetition.Add(line, text);
            return;
        }

        if (text[0] != '|')
            EndRepetition();
        if (text[0] == '[')
            StartSection(line, text);
        else if (_section == null)
            problems.Add(line, "a table's name in brackets, like [Weapon], must come first");
        else if (text[0] == '|')
            ParseGridLine(line, text, indented);
        else if (indented)
            ParseField(line, text);
        else if (Repetition.Read(text) is { } repetition)
            _repetition = repetition;
        else
            StartRow(line, text);
    }

    private void EndRepetition()
    {
        var repetition = _repetition;
        _repetition = null;
        try
        {
            foreach (var (line, text) in repetition?.Write() ?? [])
                ParseGridLine(line, text, indented: false);
        }
        catch (FormatException error)
        {
            problems.Add(_section!.Line, error.Message);
        }
    }

    private void StartSection(SourceLine line, string text)
    {
        if (text[^1] != ']')
            problems.Add(line, $"the bracket of {text} isn't closed");
        _section = new SectionSource(line, text.Trim('[', ']', ' '));
        _sections.Add(_section);
        _fields = null;
        StartGrid(_section.Rows);
    }

    private void StartGrid(List<RowSource>? rows)
    {
        _grid = rows;
        _columns = null;
    }

    private void StartRow(SourceLine line, string text)
    {
        StartGrid(null);
        if (text == Defaults)
        {
            _fields = _section!.Defaults;
            return;
        }

        // "Guild.MemberCap = 50" is a row with a single value.
        var (head, value) = Split(text, '=');
        var isTemplate = head.StartsWith(Template);
        var (id, bases) = Split(isTemplate ? head[Template.Length..] : head, '<');
        var row = AddRow(_section!.Rows, line, id, bases, isTemplate);
        _fields = row.Fields;
        if (value != null)
            _fields.Add("Value", new FieldSource(line, value));
    }

    private RowSource AddRow(List<RowSource> rows, SourceLine line, string id, string? bases, bool isTemplate = false)
    {
        if (id.Any(char.IsWhiteSpace))
            problems.Add(line, $"\"{id}\" can't be a row's name: it holds blanks (fields are indented)");
        var row = new RowSource(line, id)
        {
            IsTemplate = isTemplate,
            Bases = bases?.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries) ?? [],
        };
        rows.Add(row);
        return row;
    }

    private void ParseField(SourceLine line, string text)
    {
        if (_fields == null)
        {
            problems.Add(line, $"\"{text}\" belongs to no row");
            return;
        }

        var (name, value) = Split(text, '=');
        StartGrid(value == null ? [] : null);
        if (!_fields.TryAdd(name, new FieldSource(line, value ?? "") { Grid = _grid }))
            problems.Add(line, $"{name} is given twice");
    }

    private void ParseGridLine(SourceLine line, string text, bool indented)
    {
        if (!indented && _grid != _section!.Rows)
            StartGrid(_section.Rows);
        var cells = text[1..(text.Length > 1 && text[^1] == '|' ? ^1 : ^0)].Split('|', StringSplitOptions.TrimEntries);
        if (_grid == null)
            problems.Add(line, "this line belongs to no list: the list's name must stand alone in the line before");
        else if (_columns == null)
            _columns = cells;
        else if (!cells.All(cell => cell.StartsWith("---")))
            AddGridRow(line, cells);
    }

    private void AddGridRow(SourceLine line, string[] cells)
    {
        if (cells.Length > _columns!.Length)
            problems.Add(line, $"{cells.Length} cells, but the heading has {_columns.Length}");

        var named = _columns.Zip(cells).Where(cell => cell.Second.Length > 0).ToArray();
        string? Find(string column) => named.FirstOrDefault(cell => cell.First == column).Second;
        var row = AddRow(_grid!, line, Find("Id") ?? "", Find("<"));
        foreach (var (name, cell) in named)
            if (name is not ("Id" or "<") && !row.Fields.TryAdd(name, new FieldSource(line, cell)))
                problems.Add(line, $"the heading names {name} twice");
        if (Series.IsEnd(row.Id))
            FillSeries(row);
    }

    private void FillSeries(RowSource end)
    {
        _grid!.Remove(end);
        if (_grid.LastOrDefault() is { } start && Series.Fill(start, end) is { } rows)
            _grid.AddRange(rows);
        else
            problems.Add(end.Line, $"{end.Id} must follow a row whose name ends with a smaller number");
    }

    private static (string Head, string? Tail) Split(string text, char separator)
    {
        var index = text.IndexOf(separator);
        return index < 0 ? (text, null) : (text[..index].TrimEnd(), text[(index + 1)..].TrimStart());
    }
}
