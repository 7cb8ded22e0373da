namespace Ashmere;

using Ashmere.Map.Features;
using Korvane.Engine;

/// <summary>The folder of a running game. It has it for itself, because two games would write over each other's saves.</summary>
internal static class DataFolder
{
    /// <summary>Room for the saves of a player who has come far: a full disk is told before anybody plays for nothing.</summary>
    private const int NeededBytes = 1 << 20;

    /// <summary>Open as long as the game runs. The system closes it however the game ends.</summary>
    private static FileStream? s_mark;

    /// <summary>Returns what keeps the game from running here, in one line for the player, or null when the folder is his.</summary>
    public static string? Take(string path)
    {
        try
        {
            Directory.CreateDirectory(path);
            var mark = Path.Combine(path, "running");
            if (Directory.Exists(mark))
                SafeFile.SetAside(mark);
            try
            {
                s_mark = Reserve(mark);
            }
            catch (UnauthorizedAccessException) when (File.Exists(mark))
            {
                // A folder that comes back from a disc is read-only, and what the administrator once started left a mark of his own.
                // It holds nothing, but goes only if his game doesn't run.
                new FileStream(mark, FileMode.Open, FileAccess.Read, FileShare.None).Dispose();
                File.SetAttributes(mark, FileAttributes.Normal);
                File.Delete(mark);
                s_mark = Reserve(mark);
            }
            catch (IOException error) when (!IsTaken(error))
            {
                // The tiles of a large map may have filled the disk. They are made anew.
                ExtractStore.Tidy(Path.Combine(path, "cache", "maps"));
                if (new DriveInfo(path).AvailableFreeSpace < NeededBytes)
                    return Refuse("The disk is full");
                s_mark = Reserve(mark);
            }

            s_mark.SetLength(0);
            return null;
        }
        catch (IOException error) when (IsTaken(error))
        {
            return $"Ashmere is already running with the folder {path}. For a second game choose another: --data FOLDER";
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return Refuse(error.Message.TrimEnd('.'));
        }

        string Refuse(string reason) => $"Ashmere can't keep your game in {path}. {reason}. Another folder can be chosen: --data FOLDER";
    }

    private static FileStream Reserve(string mark) => new(mark, new FileStreamOptions
    {
        Mode = FileMode.Create,
        Access = FileAccess.Write,
        Share = FileShare.None,
        PreallocationSize = NeededBytes,
    });

    /// <summary>What Linux, macOS and Windows answer when somebody else has the file.</summary>
    private static bool IsTaken(IOException error) => error.HResult is 11 or 35 or unchecked((int)0x80070020);
}
