namespace Korvane.Engine;

public static class SafeFile
{
    private const string Unfinished = ".new";

    /// <summary>
    /// Writes the file as a whole: whoever reads it, even after a crash at any moment, finds the old or the new content.
    /// </summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (FileStream file = File.Create(path + Unfinished))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }

        File.Move(path + Unfinished, path, overwrite: true);
    }
}
