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

    /// <summary>Lists the files of a save that is complete but not yet in place.</summary>
    private readonly string _finishedSavePath = Path.Combine(folder, "Model.finished");

    public static string GetName(string? id) => $"Model{id}.txt";

    /// <summary>Null for a file that isn't a shared model's.</summary>
    public static Guid? GetSharedId(string name) => Guid.TryParse(ToId(name, ""), out var id) ? id : null;

    public string GetPath(string name) => Folders.PathBelow(folder, name);

    /// <summary>Changes whenever a file comes or is replaced.</summary>
    public long SumTimes() => FindAll().Sum(name => GetTime(name)?.Ticks / TimeSpan.TicksPerMillisecond ?? 0);

    public DateTime? GetTime(string name) => SafeFile.GetTime(GetPath(name));

    /// <summary>
    /// Whether the disk lacks the file, or has one from before. A newer one is another computer's, and stays until somebody plays here.
    /// </summary>
    public bool IsBehind(KeyValuePair<string, KeptFile> file) => SafeFile.IsBehind(GetPath(file.Key), file.Value.Time);

    /// <summary>
    /// Writes all that isn't on the disk as the session last wrote it, and some more. The files appear together. Answers with those
    /// of which the copies are older than the save before.
    /// </summary>
    /// <param name="files">All that the session keeps.</param>
    /// <param name="more">What is written again.</param>
    public async Task<HashSet<string>> Write(Dictionary<string, KeptFile> files, HashSet<string> more)
    {
        PutFinishedSaveInPlace();
        var changed = files.Keys.Where(name => !SafeFile.IsSame(GetTime(name), files[name].Time)).ToHashSet();
        HashSet<string> names = [.. changed, .. more];
        // Side by side they wait for the disk once. Only when all are safe their list may follow: with it the save is done.
        await Task.WhenAll(names.Select(name => Task.Run(() => WriteUnfinished(name, files[name]))));
        SafeFile.Write(_finishedSavePath, Encoding.UTF8.GetBytes(string.Join('\n', names)));
        return PutFinishedSaveInPlace() ? changed : names;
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
    /// All that a session begins with. What is there but can't be read now ends the start: whoever took it for missing would
    /// begin anew and write over it.
    /// </summary>
    public Dictionary<string, KeptFile> Open()
    {
        // Whoever keeps the game has made the folder.
        if (!Directory.Exists(folder))
            throw new DirectoryNotFoundException($"{folder} can't be reached");
        if (HasNewer())
            throw new InvalidOperationException($"The models in {folder} are from a newer game");

        Recover();
        var files = new Dictionary<string, KeptFile>();
        foreach (var name in FindAll())
        {
            var time = GetTime(name);
            if (Read(name) is { } data)
                files[name] = new(data) { Time = time };
        }

        return files;
    }

    private void WriteUnfinished(string name, KeptFile file)
    {
        SafeFile.Write(GetPath(name) + Unfinished, SealedFile.Seal(file.Data));
        // One that a virus scanner takes away now never is in its place, so the next save writes it again.
        file.Time = GetTime(name + Unfinished);
    }

    /// <summary>
    /// Leaves only models that a session can begin with. They refer to each other, so all go back together, and without the
    /// primary one the others are of no use. The game may end at any moment of this: a model that is missing beside its
    /// copy is damaged too, so the next start takes it up.
    /// </summary>
    private void Recover()
    {
        PutFinishedSaveInPlace();
        var all = FindModels("").Union(FindModels(Former)).ToList();
        var damaged = all.FindAll(id => !IsReadable(id, ""));
        // Without any player they wait: he may come late.
        if (damaged.Count > 0 && all.Contains(""))
            GoBack(damaged);
    }

    private void GoBack(List<string> damaged)
    {
        var copies = FindModels(Former).ToLookup(id => IsReadable(id, Former));
        var good = damaged.Exists(copies[true].Contains) ? copies[true].ToList() : [];
        s_log.Warn(() => $"Damaged files are set aside in {folder}. "
            + (good.Count > 0 ? "The game goes on from the last good save" : "There is no good copy of them"));
        SetAside(copies[false], Former);
        SetAside(good.Union(damaged), "");
        foreach (var id in good)
            File.Move(GetModelPath(id) + Former, GetModelPath(id));

        // A record that leads to nothing would keep a region from being founded anew.
        var lost = damaged.FindAll(id => Guid.TryParse(id, out _) && !SafeFile.Exists(GetModelPath(id))).ConvertAll(Encoding.UTF8.GetBytes);
        foreach (var record in FindRecords().Where(record => Read(record) is { } data && lost.Exists(id => data.AsSpan().IndexOf(id) >= 0)).ToList())
            SafeFile.SetAside(GetPath(record));

        if (SafeFile.Exists(GetModelPath("")))
            return;

        SetAside(FindModels(""), "");
        SetAside(FindModels(Former), Former);
    }

    /// <summary>
    /// Once the list stands, the save is done: whoever comes next, perhaps after a crash, puts the rest in place. The copies
    /// belong together, so none is replaced, and the answer is false, while one of them can't be.
    /// </summary>
    private bool PutFinishedSaveInPlace()
    {
        if (!SafeFile.Exists(_finishedSavePath))
            return true;

        var paths = File.ReadAllLines(_finishedSavePath)
            .Where(name => name.EndsWith(".txt", StringComparison.Ordinal) && Folders.IsBelow(folder, name))
            .Select(GetPath).Where(path => SafeFile.Exists(path + Unfinished)).ToList();
        var copies = paths.TrueForAll(path => IsReplaceable(path + Former));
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
        catch (Exception error) when (error is not (IOException or UnauthorizedAccessException))
        {
            // The file is damaged, or whole and of a form that this game doesn't know.
            return error is not InvalidDataException;
        }
        catch when (path.EndsWith(Former, StringComparison.Ordinal))
        {
            // The game does without a copy that another program holds, or that the disk can't read any more.
            return false;
        }
    }

    /// <summary>
    /// Whether a copy can make way for a newer one. Windows lets nobody replace it while another program even reads it, and some can be
    /// read but not moved. One without rights would keep all copies old for ever, so it is set aside.
    /// </summary>
    private static bool IsReplaceable(string copy)
    {
        try
        {
            if (!Path.Exists(copy))
                return true;

            try
            {
                new FileStream(copy, FileMode.Open, FileAccess.Read, FileShare.None).Dispose();
            }
            catch (UnauthorizedAccessException)
            {
                SafeFile.SetAside(copy);
                return true;
            }

            File.Move(copy, copy + Unfinished, overwrite: true);
            File.Move(copy + Unfinished, copy);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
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
