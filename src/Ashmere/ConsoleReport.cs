using Korvane.Engine;

namespace Ashmere;

/// <summary>Writes what the game reports to the terminal that started it.</summary>
internal sealed class ConsoleReport
{
    public ConsoleReport(EngineLog log) => log.Written += Write;

    public int Errors { get; private set; }

    private void Write(string text, string stackTrace, LogKind kind)
    {
        // What goes well interests nobody who plays.
        if (kind == LogKind.Info)
            return;
        if (kind >= LogKind.Error)
            Errors++;
        Console.Error.WriteLine($"{kind}: {text}");
        if (stackTrace.Length > 0)
            Console.Error.WriteLine(stackTrace);
    }
}
