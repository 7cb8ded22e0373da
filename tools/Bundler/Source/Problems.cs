namespace Bundler.Source;

/// <summary>Collects what is wrong, so that one run names every fault.</summary>
internal sealed class Problems
{
    private readonly List<(SourceLine Line, string Message)> _errors = [];
    private readonly List<(SourceLine Line, string Message)> _hints = [];

    /// <summary>Faults that stop the build, in the form in which build tools and editors link to the line.</summary>
    public IEnumerable<string> Errors => Format(_errors, "error");

    /// <summary>What deserves a look but stops nothing.</summary>
    public IEnumerable<string> Hints => Format(_hints, "hint");

    public void Add(SourceLine line, string message) => _errors.Add((line, message));

    public void AddHint(SourceLine line, string message) => _hints.Add((line, message));

    private static IEnumerable<string> Format(List<(SourceLine Line, string Message)> problems, string kind) =>
        problems
            .OrderBy(problem => problem.Line.File, StringComparer.Ordinal)
            .ThenBy(problem => problem.Line.Number)
            .Select(problem => $"{problem.Line}: {kind}: {problem.Message}")
            .Distinct();
}
