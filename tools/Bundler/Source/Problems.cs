namespace Bundler.Source;

/// <summary>Collects what is wrong, so that one run names every fault.</summary>
internal sealed class Problems
{
    private readonly SortedSet<(string File, int Line, string Message)> _problems = new(
        Comparer<(string File, int Line, string Message)>.Create((a, b) =>
            string.CompareOrdinal(a.File, b.File) is var file and not 0 ? file
            : a.Line != b.Line ? a.Line.CompareTo(b.Line)
            : string.CompareOrdinal(a.Message, b.Message)));

    public bool Any => _problems.Count > 0;

    public void Add(SourceLine line, string message) => _problems.Add((line.File, line.Number, message));

    /// <summary>One line each, in the form that build tools and editors turn into a link to the file.</summary>
    public override string ToString() =>
        string.Join('\n', _problems.Select(problem => $"{problem.File}({problem.Line}): error: {problem.Message}"));
}
