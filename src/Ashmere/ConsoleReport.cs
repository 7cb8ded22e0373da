namespace Ashmere;

using Korvane.Engine;

/// <summary>Writes what the game reports to the terminal that started it.</summary>
internal sealed class ConsoleReport
{
    public ConsoleReport(EngineLog log) => log.Written += Write;

    /// <summary>What went wrong, unless it was meant to.</summary>
    public List<string> Errors { get; } = [];

    /// <summary>Takes back every error that has these words. False when there is none.</summary>
    public bool Forgive(string words) => Errors.RemoveAll(error => error.Contains(words, StringComparison.Ordinal)) > 0;

    private void Write(string text, string stackTrace, LogKind kind)
    {
        // What goes well interests nobody who plays.
        if (kind == LogKind.Info)
            return;
        if (kind >= LogKind.Error)
            Errors.Add(text);
        Console.Error.WriteLine($"{kind}: {text}");
        if (stackTrace.Length > 0)
            Console.Error.WriteLine(stackTrace);
    }
}
