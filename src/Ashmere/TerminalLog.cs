namespace Ashmere;

using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;

/// <summary>Keeps what goes to the terminal in a file, too: whoever starts the game with a double click has no terminal.</summary>
internal sealed partial class TerminalLog : TextWriter
{
    /// <summary>So much of earlier games stays.</summary>
    private const int MostBytes = 1 << 20;

    /// <summary>On Windows a double click opens no terminal.</summary>
    private static bool s_hasNoTerminal;

    private static TerminalLog? s_kept;

    private readonly TextWriter _terminal;
    private readonly string _file;

    private TerminalLog(TextWriter terminal, string file) => (_terminal, _file) = (terminal, file);

    public override Encoding Encoding => _terminal.Encoding;

    /// <summary>On Windows the published game opens no terminal beside its window, and has to ask for that in which somebody typed its name.</summary>
    public static void FindTerminal()
    {
        const int ofParent = -1;
        AppDomain.CurrentDomain.UnhandledException += (_, crash) =>
        {
            // The runtime itself tells the terminal of it. The file comes first, because the window waits for the player.
            s_kept?.WriteToFile(crash.ExceptionObject + Environment.NewLine);
            Show($"Ashmere can't go on. {((Exception)crash.ExceptionObject).GetBaseException().Message}");
        };
        // Who sends the words elsewhere wants them there: the terminal would take them all.
        if (!OperatingSystem.IsWindows() || Console.OpenStandardOutput() != Stream.Null || Console.OpenStandardError() != Stream.Null)
            return;
        s_hasNoTerminal = AttachConsole(ofParent) == 0;
    }

    /// <summary>Tells the player why the game doesn't start: where no terminal does, in a small window, which he closes.</summary>
    public static void Refuse(string reason)
    {
        Console.Error.WriteLine(reason);
        Show(reason);
    }

    /// <summary>From now on whatever goes wrong stands in "log.txt" as well. Where that can't be written, the game plays without it.</summary>
    public static void Keep(string folder)
    {
        try
        {
            var file = new FileInfo(Path.Combine(folder, "log.txt"));
            if (file is { Exists: true, Length: > MostBytes })
                file.Delete();
            File.AppendAllText(file.FullName, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss}: Ashmere begins.{Environment.NewLine}");
            Console.SetError(s_kept = new TerminalLog(Console.Error, file.FullName));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // DataFolder has said what is wrong there.
        }
    }

    public override void Write(char value) => Write(value.ToString());

    public override void Write(string? value)
    {
        WriteToFile(value);
        try
        {
            _terminal.Write(value);
        }
        catch (IOException)
        {
            // It was closed, and the game goes on without.
        }
    }

    public override void WriteLine(string? value) => Write(value + Environment.NewLine);

    private static void Show(string reason)
    {
        const uint withErrorSign = 0x10;
        if (s_hasNoTerminal)
            _ = MessageBox(0, reason, "Ashmere", withErrorSign);
        // On Linux a double click gives no options. Scripts do, and would wait until somebody closes the window.
        else if (OperatingSystem.IsLinux() && Console.IsErrorRedirected && Environment.GetCommandLineArgs().Length == 1)
            _ = TryStart("zenity", "--error", "--no-markup", "--title", "Ashmere", "--text", reason) || TryStart("kdialog", "--title", "Ashmere", "--error", reason);
    }

    /// <summary>Answers false where that program isn't installed. It stays when the game ends.</summary>
    private static bool TryStart(string program, params string[] args)
    {
        try
        {
            using var _ = Process.Start(program, args);
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }

    private void WriteToFile(string? text)
    {
        try
        {
            // Never kept open: a second start, which only says that this game runs, writes there as well.
            File.AppendAllText(_file, text);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // A full disk is no reason to end the game, nor is it to be told here: that would end up here again.
        }
    }

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
