namespace Bundler.Tables;

using System.Collections;
using Ashmere.Model.Content;
using Bundler.Source;

/// <summary>
/// Turns what designers wrote into the game's own rows. All rows exist before the first is filled, so they may refer to
/// each other in any order.
/// </summary>
internal sealed class TableBuilder(IReadOnlyDictionary<string, Type> rowTypes, Problems problems)
{
    private readonly Dictionary<string, Table> _tables = [];

    public IEnumerable<Table> Tables => _tables.Values;

    /// <summary>All rows and the entries of their lists.</summary>
    public List<BuiltRecord> Records { get; } = [];

    public void Add(SectionSource section)
    {
        if (!_tables.TryGetValue(section.Name, out var table))
        {
            if (!rowTypes.TryGetValue(section.Name, out var rowType))
            {
                problems.Add(section.Line, $"there is no table {section.Name}{Suggest(section.Name, rowTypes.Keys)}");
                return;
            }
            _tables.Add(section.Name, table = new Table(section.Name, rowType));
        }

        foreach (var source in section.Rows)
            AddRow(table, section, source);
    }

    public void Build()
    {
        foreach (var table in _tables.Values)
            foreach (var row in table.Rows)
                Fill(row.Record!, row.Source.Id, row.Source.Line, CollectFields(table, row, []));
    }

    private void AddRow(Table table, SectionSource section, RowSource source)
    {
        if (source.Id.Length == 0)
            problems.Add(source.Line, "the row has no name");
        else if (table.RowsById.TryGetValue(source.Id, out var other))
            problems.Add(source.Line, $"{table.Name} {source.Id} exists already: {other.Source.Line}");
        else
        {
            var record = source.IsTemplate ? null : CreateRecord(table.RowType, source.Id);
            var row = new Table.Row(source, section, record);
            table.RowsById.Add(source.Id, row);
            if (!source.IsTemplate)
                table.Rows.Add(row);
        }
    }

    private static object CreateRecord(Type type, string id)
    {
        var record = Activator.CreateInstance(type)!;
        RecordType.Of(type).Id?.Set(record, id);
        if (record is IGedItem row)
            row.Active = true;
        return record;
    }

    /// <summary>A row's own fields win over those of the rows it is like, and these over its section's defaults.</summary>
    private Dictionary<string, FieldSource> CollectFields(Table table, Table.Row row, HashSet<string> visited)
    {
        var fields = new Dictionary<string, FieldSource>(row.Section.Defaults);
        if (!visited.Add(row.Source.Id))
        {
            problems.Add(row.Source.Line, $"{row.Source.Id} is like itself");
            return fields;
        }

        foreach (var id in row.Source.Bases)
            if (table.RowsById.TryGetValue(id, out var other))
                Take(CollectFields(table, other, [.. visited]));
            else
                problems.Add(row.Source.Line, $"there is no {table.Name} {id}{Suggest(id, table.RowsById.Keys)}");
        Take(row.Source.Fields);
        return fields;

        void Take(Dictionary<string, FieldSource> others)
        {
            foreach (var (name, value) in others)
                fields[name] = value;
        }
    }

    private void Fill(object record, string id, SourceLine line, Dictionary<string, FieldSource> fields)
    {
        Records.Add(new BuiltRecord(record, id, line, fields));
        var type = RecordType.Of(record.GetType());
        if (record is Configuration or FTUEConfiguration)
        {
            FillTunable(type, record, line, fields);
            return;
        }

        foreach (var (name, field) in fields.Where(field => type.Find(field.Key) == null))
            problems.Add(
                field.Line,
                $"{record.GetType().Name} has no field {name}{Suggest(name, type.Members.Select(member => member.Name))}");

        foreach (var member in type.Members)
        {
            var value = fields.TryGetValue(member.Name, out var field)
                ? Read(member, field, id)
                : GetDefault(member, record, id, line);
            if (value != null)
                member.Set(record, value);
        }
    }

    /// <summary>
    /// Code asks for a tunable as text, whole number, switch or fraction. Designers write it once, and the row gets every
    /// form that the value has.
    /// </summary>
    private void FillTunable(RecordType type, object record, SourceLine line, Dictionary<string, FieldSource> fields)
    {
        if (!fields.TryGetValue("Value", out var source) || fields.Count > 1)
            problems.Add(line, "a tunable is written as Some.Key = value");
        else
            foreach (var member in type.Members.Where(member => member.Name.EndsWith("Value")))
                if (ValueReader.TryRead(member.Type, source.Text, out var value))
                    member.Set(record, value);
    }

    private object? GetDefault(RecordMember member, object record, string id, SourceLine line)
    {
        if (member.ElementType != null)
            return CreateList(member, []);
        if (member.Type == typeof(string))
            return "";
        if (member.MayBeNull || !member.Type.IsAssignableTo(typeof(IGedItem)))
            return null;

        // A weapon's item bears the weapon's name, and so on: only other names need to be written.
        var row = FindRow(member.Type, id);
        if (row == null)
            problems.Add(line, $"{record.GetType().Name} {id} needs the field {member.Name}, as no {member.Type.Name} is called {id}");
        return row;
    }

    private object? Read(RecordMember member, FieldSource field, string id)
    {
        if (member.ElementType is { } elementType)
            return CreateList(member, ReadList(elementType, field, id));
        if (field.Grid != null)
        {
            problems.Add(field.Line, $"{member.Name} has no value");
            return null;
        }
        return ReadValue(member.Type, field);
    }

    private object? ReadValue(Type type, FieldSource field)
    {
        if (type.IsAssignableTo(typeof(IGedItem)))
        {
            var row = FindRow(type, field.Text);
            if (row == null)
                problems.Add(field.Line, $"there is no {type.Name} {field.Text}{Suggest(field.Text, GetIds(type))}");
            return row;
        }

        try
        {
            return ValueReader.Read(Nullable.GetUnderlyingType(type) ?? type, field.Text);
        }
        catch (FormatException error)
        {
            problems.Add(field.Line, error.Message);
            return null;
        }
    }

    private List<object?> ReadList(Type elementType, FieldSource field, string parentId)
    {
        var entries = field.Text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        if (elementType.IsValueType || elementType == typeof(string))
            return [.. entries.Select(entry => ReadValue(elementType, new FieldSource(field.Line, entry)))];

        var sources = field.Grid ?? [.. entries.Select(entry => ReadEntry(elementType, field.Line, entry))];
        var records = new List<object?>();
        foreach (var source in sources)
        {
            // A lone dash keeps the place of an entry that there isn't.
            var isEmpty = source.Id == "-";
            var name = source.Id.Length > 0 ? source.Id : $"{records.Count + 1}";
            // A bundle keeps one row of each id, so rows of different parents must differ.
            var id = isEmpty ? "" : source.Id.Length == 0 || elementType.IsAssignableTo(typeof(IGedItem)) ? $"{parentId}.{name}" : name;
            var record = CreateRecord(elementType, id);
            records.Add(record);
            if (!isEmpty)
                Fill(record, id, source.Line, source.Fields);
        }
        return records;
    }

    /// <summary>Reads "XP 50": the values of an entry's fields in the order of their declaration.</summary>
    private RowSource ReadEntry(Type type, SourceLine line, string entry)
    {
        if (entry == "-")
            return new RowSource(line, entry);

        var row = new RowSource(line, "");
        var members = RecordType.Of(type).Members.Where(member => member.Name != nameof(IGedItem.Active)).ToArray();
        var values = entry.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (values.Length > members.Length)
            problems.Add(line, $"\"{entry}\" has more values than {type.Name} has fields");
        foreach (var (member, value) in members.Zip(values).Where(field => field.Second != "-"))
            row.Fields.Add(member.Name, new FieldSource(line, value));
        return row;
    }

    private static object CreateList(RecordMember member, List<object?> elements)
    {
        var array = Array.CreateInstance(member.ElementType!, elements.Count);
        for (var i = 0; i < elements.Count; i++)
            array.SetValue(elements[i], i);
        return member.Type.IsArray ? array : Activator.CreateInstance(member.Type, array)!;
    }

    private object? FindRow(Type type, string id) =>
        _tables.TryGetValue(type.Name, out var table) ? table.RowsById.GetValueOrDefault(id)?.Record : null;

    private IEnumerable<string> GetIds(Type type) => _tables.TryGetValue(type.Name, out var table) ? table.RowsById.Keys : [];

    private static string Suggest(string name, IEnumerable<string> names) => Spelling.Suggest(name, names);
}
