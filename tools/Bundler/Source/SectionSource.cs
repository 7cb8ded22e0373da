namespace Bundler.Source;

/// <summary>Rows of one table that stand together under its name.</summary>
internal sealed class SectionSource(SourceLine line, string name)
{
    public SourceLine Line { get; } = line;

    public string Name { get; } = name;

    /// <summary>What every row of the section has unless it says otherwise.</summary>
    public Dictionary<string, FieldSource> Defaults { get; } = [];

    public List<RowSource> Rows { get; } = [];
}
