namespace Ashmere;

using System.Runtime.InteropServices;

/// <summary>Ends the game without a word to it, and starts it again as the same process.</summary>
internal static partial class PowerCut
{
    /// <summary>Comes back only when it can't be done.</summary>
    public static void Restart(string[] args)
    {
        string host = Environment.ProcessPath!, game = Path.Combine(AppContext.BaseDirectory, "Ashmere.dll");
        // Without an end, a list of words would go on for the system.
        Replace(host, Path.GetFileNameWithoutExtension(host) == "dotnet" ? [host, game, .. args, null] : [host, .. args, null]);
    }

    [LibraryImport("libc", EntryPoint = "execv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int Replace(string path, string?[] args);
}
