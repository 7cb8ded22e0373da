namespace Bundler.Source;

/// <summary>The value of a field: a text, or the rows of a grid.</summary>
internal sealed class FieldSource(SourceLine line, string text)
{
    public SourceLine Line { get; } = line;

    public string Text { get; } = text;

    public List<RowSource>? Grid { get; init; }
}
