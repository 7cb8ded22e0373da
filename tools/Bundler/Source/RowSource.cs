namespace Bundler.Source;

/// <summary>A row as a designer wrote it: a name, the rows it is like, and its own fields.</summary>
internal sealed class RowSource(SourceLine line, string id)
{
    public SourceLine Line { get; } = line;

    public string Id { get; } = id;

    /// <summary>The rows or templates whose fields this row takes over; later ones win.</summary>
    public string[] Bases { get; init; } = [];

    /// <summary>A template only lends its fields to other rows.</summary>
    public bool IsTemplate { get; init; }

    public Dictionary<string, FieldSource> Fields { get; } = [];
}
