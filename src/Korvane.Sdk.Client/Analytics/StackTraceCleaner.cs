namespace Korvane.Sdk.Analytics.Client;

using System.Text;
using Korvane.Engine;

/// <summary>Brings stack traces down to the lines that tell something.</summary>
public static class StackTraceCleaner
{
    private const string NoSource = " (at <00000000000000000000000000000000>:0)";

    private static readonly string[] s_plumbing =
    [
        typeof(MainThread).FullName!,
        "System.Action.Invoke",
        "System.Threading.SendOrPostCallback",
        "System.Threading.ContextCallback",
        "System.Threading.ExecutionContext",
        "System.Threading.Tasks.AwaitTaskContinuation",
        "System.Threading.Tasks.SynchronizationContextAwaitTaskContinuation",
        "System.Threading.Tasks.Task",
        "System.Runtime.CompilerServices",
    ];

    /// <summary>Replaces the lines between an awaited call and its caller by their number. Only whole lines count.</summary>
    public static string RemoveAsyncLines(string stackTrace)
    {
        var cleaned = new StringBuilder(stackTrace.Length);
        var cut = 0;
        var lines = stackTrace.Split('\n');
        foreach (var line in lines.AsSpan(0, lines.Length - 1))
        {
            if (Array.Exists(s_plumbing, prefix => line.StartsWith(prefix, StringComparison.Ordinal)))
            {
                cut++;
                continue;
            }

            if (cut > 0)
                cleaned.Append(cut).Append(cut == 1 ? " line cut\n" : " lines cut\n");

            cut = 0;
            cleaned.Append(line.Replace(NoSource, "")).Append('\n');
        }

        return cleaned.ToString();
    }

    public static string CutToSize(string stackTrace, int maxSize)
    {
        if (stackTrace.Length <= maxSize)
            return stackTrace;

        var note = $"\n(Stack trace cut to {maxSize} characters)";
        return maxSize < 2 * note.Length ? stackTrace[..maxSize] : stackTrace[..(maxSize - note.Length)] + note;
    }
}
