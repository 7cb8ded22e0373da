namespace Korvane.Sdk.ModelFramework;

using System.Text;
using Korvane.Engine;
using Korvane.Sdk.Logging;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>
/// The saved files in their folder. Those that are written together appear together, however the game ends, and beside
/// each lies the one before it.
/// </summary>
internal sealed class ModelFiles(string folder)
{
    private const string Unfinished = ".new";
    private const string Former = ".old";

    private static readonly ILog s_log = LogManager.GetLogger<ModelFiles>();
    private static readonly JsonSerializer s_serializer = new();

    /// <summary>All files of a save are written within it, also on a slow disk.</summary>
    private static readonly TimeSpan s_timeOfSave = TimeSpan.FromSeconds(5);

    /// <summary>Lists the files of a save that is complete but not yet in place, and then their checksums and those of what they replace.</summary>
    private readonly string _finishedSavePath = Path.Combine(folder, "Model.finished");

    public static string GetName(string? id) => $"Model{id}.txt";

    /// <summary>Null for a file that isn't a shared model's.</summary>
    public static Guid? GetSharedId(string name) => Guid.TryParse(ToId(name, ""), out var id) ? id : null;

    public string GetPath(string name) => Folders.PathBelow(folder, name);

    /// <summary>Changes whenever a file comes or is replaced.</summary>
    public long SumTimes() => FindAll().Sum(name => GetTime(name).Ticks / TimeSpan.TicksPerMillisecond);

    public DateTime GetTime(string name) => SafeFile.GetTime(GetPath(name));

    /// <summary>Whether the disk lacks what is kept of a file. What nobody can read now shows later.</summary>
    public bool IsBehind(KeptFile kept, string name)
    {
        var time = GetTime(name);
        return IsOurs(kept, time) || !TryRead(name, out var found) ? !kept.IsSaved : found == null || kept.IsFormer(found, time);
    }

    /// <summary>What another computer has written in the place of a file; null when nothing like that can be read.</summary>
    public byte[]? ReadOther(string name, KeptFile? kept)
    {
        var time = GetTime(name);
        return (kept == null || !IsOurs(kept, time)) && TryRead(name, out var found) && found != null && kept?.IsFormer(found, time) != true ? found : null;
    }

    /// <summary>False when nobody can tell what is there now.</summary>
    public bool TryRead(string name, out byte[]? data)
    {
        data = null;
        try
        {
            data = Read(name);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>The same; of a file that is damaged or gone it reads the copy.</summary>
    public bool TryReadLast(string name, out byte[]? data) => TryRead(name, out data) && (data != null || TryRead(name + Former, out data));

    /// <summary>
    /// Replaces all that is missing or older on the disk, and some more. The files appear together. Answers with them, and with
    /// those of which the copies stay those of an earlier save.
    /// </summary>
    public async Task<(Dictionary<string, KeptFile> Written, HashSet<string> Uncopied)> Write(Dictionary<string, KeptFile> files, HashSet<string> more)
    {
        PutFinishedSaveInPlace();
        var time = GetTime(GetName(""));
        var changed = files.Where(file => IsBehind(file.Value, file.Key)).Select(file => file.Key).ToHashSet();
        HashSet<string> names = [.. changed, .. more];
        // Side by side they wait for the disk once. Only when all are safe their list may follow: with it the save is done.
        await Task.WhenAll(names.Select(name => Task.Run(() => SafeFile.Write(GetPath(name) + Unfinished, SealedFile.Seal(files[name].Data)))));
        if (GetTime(GetName("")) != time)
            throw new IOException("Another computer's player has come meanwhile. The next save compares him with this one's");
        // One that a virus scanner takes away now isn't in its place later, so the next save writes it again.
        var written = names.ToDictionary(name => name, name => files[name].SaveAt(GetTime(name + Unfinished)));
        SafeFile.Write(_finishedSavePath, Encoding.UTF8.GetBytes(string.Join('\n', [.. names, .. Sum(written)])));
        return (written, PutFinishedSaveInPlace() ? changed : names);
    }

    public void Delete(string id)
    {
        // First the copy, or it would come back in the model's place.
        File.Delete(GetModelPath(id) + Former);
        File.Delete(GetModelPath(id));
    }

    public void SetAside(string id) => SafeFile.SetAside(GetModelPath(id));

    /// <summary>Whether a newer game has saved here, even if it was cut off before all was in place.</summary>
    public bool HasNewer()
    {
        string[] endings = SafeFile.Exists(_finishedSavePath) ? ["", Former, Unfinished] : ["", Former];
        return endings.Any(ending => FindModels(ending).Exists(id => IsNewer(GetModelPath(id) + ending)));
    }

    /// <summary>
    /// All that a session begins with, and of what the next save has to write again. What is there but can't be read now ends the
    /// start: whoever took it for missing would begin anew and write over it.
    /// </summary>
    public (Dictionary<string, KeptFile> Files, HashSet<string> Uncopied) Open()
    {
        // Whoever keeps the game has made the folder.
        if (!Directory.Exists(folder))
            throw new DirectoryNotFoundException($"{folder} can't be reached");
        if (HasNewer())
            throw new InvalidOperationException($"The models in {folder} are from a newer game");

        var uncopied = Recover();
        var files = new Dictionary<string, KeptFile>();
        foreach (var name in FindAll())
        {
            var time = GetTime(name);
            if (Read(name) is { } data)
                files[name] = new KeptFile(data) { Since = time }.SaveAt(time);
        }

        return (files, uncopied);
    }

    /// <summary>The checksums of files and of what they replace; none if that can't be read now.</summary>
    private List<Guid> Sum(Dictionary<string, KeptFile> files)
    {
        var sums = files.Values.Select(file => KeptFile.Sum(file.Data)).ToList();
        foreach (var name in files.Keys)
        {
            if (!TryRead(name, out var found))
                return [];
            if (found != null)
                sums.Add(KeptFile.Sum(found));
        }

        return sums;
    }

    /// <summary>
    /// Leaves only models that a session can begin with. They refer to each other, so all go back together, and without the
    /// primary one the others are of no use. The game may end at any moment of this: a model that is missing beside its
    /// copy is damaged too, so the next start takes it up. Returns what the next save has to write again.
    /// </summary>
    private HashSet<string> Recover()
    {
        DropOvertakenSave();
        PutFinishedSaveInPlace();
        var all = FindModels("").Union(FindModels(Former)).ToList();
        var damaged = all.FindAll(id => !IsReadable(id, ""));
        // Without any player they wait: a sync program may not have brought him yet.
        if (damaged.Count > 0 && all.Contains(""))
            GoBack(damaged);

        return CopyModels();
    }

    /// <summary>
    /// Whoever couldn't start, because a save got stuck, may have copied a backup over it. What still waits of that save would then come
    /// among older files.
    /// </summary>
    private void DropOvertakenSave()
    {
        if (!SafeFile.Exists(_finishedSavePath))
            return;

        var lines = File.ReadAllLines(_finishedSavePath);
        var sums = lines.Where(line => Guid.TryParse(line, out _)).ToHashSet();
        if (sums.Count > 0 && FindListed(lines).Exists(name => Read(name) is { } found && !sums.Contains($"{KeptFile.Sum(found)}")))
            File.Delete(_finishedSavePath);
    }

    /// <summary>What has changed here wins. What was made anew here may only have come late.</summary>
    private static bool IsOurs(KeptFile kept, DateTime time) => kept.Time != null && (!kept.IsSaved || kept.Time == time);

    private List<string> FindListed(string[] lines) => [.. lines.Where(line => line.EndsWith(".txt", StringComparison.Ordinal) && Folders.IsBelow(folder, line))];

    private void GoBack(List<string> damaged)
    {
        var apart = damaged.FindAll(IsApart);
        SetAside(apart, "");
        foreach (var id in apart)
            File.Move(GetModelPath(id) + Former, GetModelPath(id));
        damaged = [.. damaged.Except(apart)];
        if (damaged.Count == 0)
            return;

        var copies = FindModels(Former).ToLookup(id => IsReadable(id, Former));
        var good = damaged.Exists(copies[true].Contains) ? copies[true].ToList() : [];
        s_log.Warn(() => $"Damaged files are set aside in {folder}. "
            + (good.Count > 0 ? "The game goes on from the last good save" : "There is no good copy of them"));
        SetAside(copies[false], Former);
        SetAside(good.Union(damaged), "");
        foreach (var id in good)
            File.Move(GetModelPath(id) + Former, GetModelPath(id));

        // A record that leads to nothing would keep a region from being founded anew.
        var lost = damaged.FindAll(id => id.Length > 0 && !SafeFile.Exists(GetModelPath(id))).ConvertAll(Encoding.UTF8.GetBytes);
        foreach (var record in FindRecords().Where(record => Read(record) is { } data && lost.Exists(id => data.AsSpan().IndexOf(id) >= 0)).ToList())
            SafeFile.SetAside(GetPath(record));

        if (SafeFile.Exists(GetModelPath("")))
            return;

        SetAside(FindModels(""), "");
        SetAside(FindModels(Former), Former);
    }

    /// <summary>
    /// Only what was written with the player's file can have changed with it. A sync program may not have brought the others yet, or only half of
    /// them, and then the copies are of different days.
    /// </summary>
    private bool IsApart(string id)
    {
        string name = GetName(id), player = GetName("");
        var distance = SafeFile.Exists(GetPath(name)) ? (GetTime(name) - GetTime(player)).Duration() : GetTime(name + Former) - GetTime(player + Former);
        return id.Length > 0 && distance > s_timeOfSave && IsReadable(id, Former);
    }

    /// <summary>
    /// What was readable now is what the game can go back to until the next save. If another program holds a copy, all stay as
    /// they are, and the next save has to write every model again.
    /// </summary>
    private HashSet<string> CopyModels()
    {
        var names = FindModels("").ConvertAll(GetName);
        try
        {
            // Another program lets go of a copy. One without rights would keep all of them old for ever.
            foreach (var copy in names.Select(name => GetPath(name) + Former).Where(IsDenied))
                SafeFile.SetAside(copy);
            if (names.Exists(name => IsHeld(GetPath(name) + Former)))
                return [.. names];
            foreach (var path in names.Select(GetPath))
            {
                var data = File.ReadAllBytes(path);
                if (!SafeFile.Exists(path + Former) || !data.AsSpan().SequenceEqual(File.ReadAllBytes(path + Former)))
                    SafeFile.Write(path + Former, data);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            s_log.Error(() => $"Failed to copy the models : {error.Message}");
        }

        return [];
    }

    /// <summary>
    /// Once the list stands, the save is done: whoever comes next, perhaps after a crash, puts the rest in place. The copies
    /// belong together, so none is replaced, and the answer is false, while another program holds one of them.
    /// </summary>
    private bool PutFinishedSaveInPlace()
    {
        if (!SafeFile.Exists(_finishedSavePath))
            return true;

        var paths = FindListed(File.ReadAllLines(_finishedSavePath)).Select(GetPath).Where(path => SafeFile.Exists(path + Unfinished)).ToList();
        var copies = !paths.Exists(path => IsHeld(path + Former));
        foreach (var path in paths)
        {
            if (copies && SafeFile.Exists(path))
                SafeFile.Replace(path + Former, path);
            SafeFile.Replace(path, path + Unfinished);
        }

        File.Delete(_finishedSavePath);
        return copies;
    }

    private string GetModelPath(string id) => GetPath(GetName(id));

    /// <summary>Null when there is no such file, or only a damaged one.</summary>
    private byte[]? Read(string name)
    {
        if (!SafeFile.Exists(GetPath(name)))
            return null;

        try
        {
            // After a power cut nothing may be left of it, or zeros.
            var content = File.ReadAllBytes(GetPath(name));
            return content.AsSpan().ContainsAnyExcept((byte)0) ? SealedFile.Open(content) : null;
        }
        catch (InvalidDataException error)
        {
            s_log.Warn(() => $"{name}: {error.Message}");
            return null;
        }
    }

    /// <summary>The names of all models and records.</summary>
    private IEnumerable<string> FindAll() => FindModels("").Select(GetName).Concat(FindRecords());

    private IEnumerable<string> FindRecords() => !Directory.Exists(GetPath(ClientDiscoveryService.FolderName)) ? [] :
        Directory.GetFiles(GetPath(ClientDiscoveryService.FolderName), "*.txt").Select(file => Path.Combine(ClientDiscoveryService.FolderName, Path.GetFileName(file)));

    private void SetAside(IEnumerable<string> ids, string ending)
    {
        foreach (var id in ids)
            SafeFile.SetAside(GetModelPath(id) + ending);
    }

    /// <summary>The ids of all models that have a file, or whatever else, with this ending.</summary>
    private List<string> FindModels(string ending) => !Directory.Exists(folder) ? [] :
        [.. Directory.EnumerateFileSystemEntries(folder, "Model*" + ending).Select(path => ToId(Path.GetFileName(path), ending)).OfType<string>()];

    /// <summary>Null for a file that isn't a model's.</summary>
    private static string? ToId(string fileName, string ending)
    {
        if (!fileName.StartsWith("Model", StringComparison.Ordinal) || !fileName.EndsWith(".txt" + ending, StringComparison.Ordinal))
            return null;

        var id = fileName["Model".Length..^(".txt" + ending).Length];
        return id.All(char.IsAsciiDigit) || Guid.TryParseExact(id, "D", out _) ? id : null;
    }

    private static bool IsNewer(string path)
    {
        if (!SafeFile.Exists(path))
            return false;

        try
        {
            var content = File.ReadAllBytes(path);
            // Files without a checksum are older than it. What this game doesn't know in them is damage.
            return SealedFile.IsSealed(content) && DeviceMigrations.IsNewer(SealedFile.Open(content));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The game does without a copy that another program holds, or that the disk can't read any more.
            if (path.EndsWith(Former, StringComparison.Ordinal))
                return false;
            throw;
        }
        catch (Exception error)
        {
            // The file is damaged, or whole and of a form that this game doesn't know.
            return error is not InvalidDataException;
        }
    }

    private static bool IsDenied(string path)
    {
        try
        {
            if (SafeFile.Exists(path))
                File.OpenRead(path).Dispose();
            return false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return error is UnauthorizedAccessException;
        }
    }

    /// <summary>Whether another program has the file open. Even if that only reads it, Windows doesn't let anybody replace it.</summary>
    private static bool IsHeld(string path)
    {
        try
        {
            if (SafeFile.Exists(path))
                new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None).Dispose();
            return false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return true;
        }
    }

    /// <summary>
    /// Whether it is whole. A file that is there but can't be read is no damaged one: that ends the start, and nothing is
    /// lost once its rights are right or another program has let go of it.
    /// </summary>
    private bool IsReadable(string id, string ending)
    {
        var path = GetModelPath(id) + ending;
        if (!SafeFile.Exists(path))
            return false;

        var content = File.ReadAllBytes(path);
        try
        {
            var model = SealedFile.Open(content);
            // A checksum vouches for all that follows. Files from before there was one are read as the game will.
            var type = SealedFile.IsSealed(content)
                ? ModelEnvelope.Load(model, typeof(IPrimaryModel)).ModelType
                : s_serializer.DeserializeWithType(DeviceMigrations.Open(model))!.GetType();
            return id.Length > 0 || type?.IsAssignableTo(typeof(IPrimaryModel)) != false;
        }
        catch (Exception error)
        {
            s_log.Error(() => $"Failed to load {Path.GetFileName(path)} : {error}");
            return false;
        }
    }
}
