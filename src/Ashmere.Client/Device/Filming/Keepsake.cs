namespace Ashmere.Combat;

/// <summary>Puts pictures and films into the player's own folders, and says where they are or why they aren't.</summary>
internal static class Keepsake
{
    private const string Activity = "Folder";

    /// <summary>Under a name of its own, as the game's file goes to the next one.</summary>
    /// <param name="made">The game's own file.</param>
    /// <param name="finished">Whether it is kept, and with what.</param>
    /// <param name="write">Writes something else than a copy there, and answers what went wrong.</param>
    public static IEnumerator Keep(string made, Action<bool, string>? finished, Func<string, Task<string?>>? write = null)
    {
        var kind = Path.GetExtension(made);
        var folders = World.Current.Use<Folders>();
        var kept = Path.Combine(kind == ".png" ? folders.Pictures : folders.Videos, $"Ashmere {DeviceClock.Source.GetLocalNow():yyyy-MM-dd HH.mm.ss}{kind}");
        var work = Task.Run(() => Write(made, kept, write));
        while (!work.IsCompleted)
            yield return null;
        var isKept = work.Result == null;
        Tell(isKept ? "Share.Kept" : "Share.Failed", work.Result ?? kept, () => finished?.Invoke(isKept, Activity));
    }

    public static void Tell(string text, string what, Action? then) => PopupManager.Instance.Open<WarningPopup>(popup => popup.Initialize(
        Localization.Instance.GetText(text + ".Title"), Localization.Instance.GetText(text + ".Text", what), null, then, null, null, true, null));

    /// <summary>Nothing stands in the player's folder before it is whole.</summary>
    private static async Task<string?> Write(string made, string kept, Func<string, Task<string?>>? write)
    {
        var part = Path.ChangeExtension(kept, ".part" + Path.GetExtension(kept));
        try
        {
            SafeFile.MakeFolder(Path.GetDirectoryName(kept)!);
            if (write == null)
                File.Copy(made, part, overwrite: true);
            else if (await write(part) is { } problem)
                return problem;
            File.Move(part, kept, overwrite: true);
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return error.Message;
        }
        finally
        {
            // Not even its folder may be there.
            if (File.Exists(part))
                File.Delete(part);
        }
    }
}
