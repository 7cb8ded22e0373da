namespace Ashmere;

using System.Text;

/// <summary>Keeps what goes to the terminal in a file, too: whoever starts the game with a double click has no terminal.</summary>
internal sealed class TerminalLog : TextWriter
{
    /// <summary>So much of earlier games stays.</summary>
    private const int MostBytes = 1 << 20;

    private readonly TextWriter _terminal;
    private readonly StreamWriter _file;

    private TerminalLog(TextWriter terminal, StreamWriter file)
    {
        (_terminal, _file) = (terminal, file);
        // The runtime itself tells the terminal of it.
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => WriteToFile(crash.ExceptionObject + Environment.NewLine);
    }

    public override Encoding Encoding => _terminal.Encoding;

    /// <summary>From now on whatever goes wrong stands in "log.txt" as well. Where that can't be written, the game plays without it.</summary>
    public static void Keep(string folder)
    {
        try
        {
            var log = new FileInfo(Path.Combine(folder, "log.txt"));
            var mode = log is { Exists: true, Length: > MostBytes } ? FileMode.Create : FileMode.Append;
            var file = new StreamWriter(new FileStream(log.FullName, mode, FileAccess.Write, FileShare.ReadWrite)) { AutoFlush = true };
            file.WriteLine($"{DateTime.Now:yyyy-MM-dd HH:mm:ss}: Ashmere begins.");
            Console.SetError(new TerminalLog(Console.Error, file));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // DataFolder has said what is wrong there.
        }
    }

    public override void Write(char value) => Write(value.ToString());

    public override void Write(string? value)
    {
        _terminal.Write(value);
        WriteToFile(value);
    }

    public override void WriteLine(string? value) => Write(value + Environment.NewLine);

    private void WriteToFile(string? text)
    {
        try
        {
            _file.Write(text);
        }
        catch (IOException)
        {
            // A full disk is no reason to end the game, nor is it to be told here: that would end up here again.
        }
    }
}
