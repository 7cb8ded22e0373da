namespace Bundler.Tables;

using Bundler.Source;

/// <summary>A finished row, or an entry of a row's list, with the lines that it comes from.</summary>
internal sealed record BuiltRecord(object Record, string Id, SourceLine Line, Dictionary<string, FieldSource> Fields)
{
    public SourceLine GetLine(string field) => Fields.TryGetValue(field, out var source) ? source.Line : Line;
}
