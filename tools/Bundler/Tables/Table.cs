namespace Bundler.Tables;

using Bundler.Source;

/// <summary>The rows of one type, from all files.</summary>
internal sealed class Table(string name, Type rowType)
{
    public string Name { get; } = name;

    public Type RowType { get; } = rowType;

    public List<Row> Rows { get; } = [];

    /// <summary>The rows by their id, with the templates.</summary>
    public Dictionary<string, Row> RowsById { get; } = [];

    /// <param name="Record">The row as the game will see it; null for a template.</param>
    public sealed record Row(RowSource Source, SectionSource Section, object? Record);
}
