namespace Bundler.Source;

/// <summary>A line of a designer's or a programmer's file.</summary>
internal readonly record struct SourceLine(string File, int Number)
{
    public override string ToString() => $"{File}({Number})";
}
