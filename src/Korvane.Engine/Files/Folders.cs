namespace Korvane.Engine;

using System.Diagnostics;

/// <summary>Where the game finds and keeps its files. The host sets the folders, and so does each test.</summary>
public sealed class Folders : WorldService
{
    private string? _persistent;
    private string? _temporary;
    private string? _packaged;

    /// <summary>What must survive: saves, preferences, caches.</summary>
    public string Persistent
    {
        get => _persistent ?? throw Missing(nameof(Persistent));
        set => _persistent = value;
    }

    /// <summary>What may be gone at the next start.</summary>
    public string Temporary
    {
        get => _temporary ?? throw Missing(nameof(Temporary));
        set => _temporary = value;
    }

    /// <summary>What came with the game. Read only.</summary>
    public string Packaged
    {
        get => _packaged ?? throw Missing(nameof(Packaged));
        set => _packaged = value;
    }

    /// <summary>The player's own, where he looks for what the game made for him.</summary>
    public string Pictures { get => field ?? Path.Combine(Persistent, "Pictures"); set; }

    /// <inheritdoc cref="Pictures"/>
    public string Videos { get => field ?? Path.Combine(Persistent, "Videos"); set; }

    /// <summary>How long a start waits for what can't be read, as a virus scanner or a sync program holds a file for a moment.</summary>
    public TimeSpan Patience { get; set; }

    /// <summary>Reads what a start can't do without, and fails only when that doesn't help.</summary>
    public T ReadPatiently<T>(Func<T> read)
    {
        for (var waited = Stopwatch.StartNew(); ; Thread.Sleep(100))
        {
            try
            {
                return read();
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException && waited.Elapsed < Patience)
            {
            }
        }
    }

    /// <summary>
    /// The full path of something in a folder. Names may come from outside, so one that leads out of the folder is refused.
    /// </summary>
    public static string PathBelow(string folder, string name) => IsBelow(folder, name)
        ? Path.GetFullPath(Path.Combine(folder, name))
        : throw new UnauthorizedAccessException($"'{name}' lies outside its folder.");

    public static bool IsBelow(string folder, string name)
    {
        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar;
        var path = Path.GetFullPath(Path.Combine(root, name));
        return path.Length > root.Length && path.StartsWith(root, StringComparison.Ordinal);
    }

    private static InvalidOperationException Missing(string folder) => new($"The host has not set the folder '{folder}'.");
}
