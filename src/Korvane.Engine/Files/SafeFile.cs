namespace Korvane.Engine;

public static class SafeFile
{
    private const string Unfinished = ".new";

    /// <summary>
    /// Writes the file as a whole: whoever reads it, even after a crash at any moment, finds the old or the new content.
    /// A folder that stands in its place is set aside.
    /// </summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        MakeFolder(Path.GetDirectoryName(path)!);
        using (var file = File.Create(path + Unfinished))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }

        if (Directory.Exists(path))
            SetAside(path);
        Replace(path, path + Unfinished);
    }

    /// <summary>Puts another file in the place of this one. Windows refuses that where it is read-only, as files are that come back from a disc.</summary>
    public static void Replace(string path, string newer)
    {
        try
        {
            File.Move(newer, path, overwrite: true);
        }
        catch (UnauthorizedAccessException) when (File.Exists(path) && File.GetAttributes(path).HasFlag(FileAttributes.ReadOnly))
        {
            File.SetAttributes(path, FileAttributes.Normal);
            File.Move(newer, path, overwrite: true);
        }
    }

    /// <summary>
    /// Whether a file stands there. Throws when nobody can tell, where <see cref="File.Exists"/> takes what is locked for missing:
    /// whoever then makes it anew would write over it.
    /// </summary>
    public static bool Exists(string path)
    {
        try
        {
            return !File.GetAttributes(path).HasFlag(FileAttributes.Directory);
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            return false;
        }
    }

    /// <summary>When it was written; null when there is none, or nobody can tell.</summary>
    public static DateTime? GetTime(string path) => new FileInfo(path) is { Exists: true } file ? file.LastWriteTimeUtc : null;

    /// <summary>
    /// Whether a file of this time is the one that was written then. Some drives and sync programs round the time afterwards, by up
    /// to two seconds.
    /// </summary>
    public static bool IsSame(DateTime? time, DateTime? written)
    {
        var isRounded = time?.Ticks % TimeSpan.TicksPerMillisecond == 0;
        return (time - written)?.Duration() <= TimeSpan.FromSeconds(isRounded ? 2 : 0);
    }

    /// <summary>Whether the file is missing, or one from before what was written then.</summary>
    public static bool IsBehind(string path, DateTime? written) => !(GetTime(path) >= written) && !IsSame(GetTime(path), written);

    /// <summary>Makes sure that a folder stands there. A file in its place is set aside.</summary>
    public static void MakeFolder(string path)
    {
        if (File.Exists(path))
            SetAside(path);
        Directory.CreateDirectory(path);
    }

    /// <summary>
    /// Frees the place of a file that is of no use, or of a folder. Whatever stood there is kept beside it, because
    /// somebody may still be able to save what it holds.
    /// </summary>
    public static void SetAside(string path)
    {
        var aside = path + ".aside";
        for (var count = 2; Path.Exists(aside); count++)
            aside = $"{path}.aside{count}";
        if (Directory.Exists(path))
            Directory.Move(path, aside);
        else if (File.Exists(path))
            // Or one that can't be moved would be copied, each time anew.
            File.Move(path, aside, overwrite: true);
    }
}
