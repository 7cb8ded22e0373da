namespace Korvane.Sdk.ModelFramework;

using System.Security.Cryptography;
using System.Text;
using Korvane.Engine;
using Korvane.Sdk.Logging;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>
/// Keeps models as files on this device; in offline use they are all that the player has. Models that are saved together
/// appear together, even when the game ends in the middle, and beside each file lies the one before it. When a session
/// begins with a file that can't be read, all models go back to those, and what is damaged is set aside.
/// </summary>
public sealed class ClientStorageService(ILoggingService loggingService, bool enableModelCaching) : ISaveContext, IStorageService
{
    private const string Unfinished = ".new";
    private const string Former = ".old";

    private static readonly ILog s_log = LogManager.GetLogger<ClientStorageService>();
    private static readonly JsonSerializer s_serializer = new();

    /// <summary>What the next save takes along, by the file's name. Whoever reads such a file gets this.</summary>
    private readonly Dictionary<string, byte[]> _waiting = [];

    /// <summary>The files of the last save.</summary>
    private List<string> _lastSaved = [];
    private bool _fails;

    /// <summary>Raised when a save fails after one that worked, so that the player is told once.</summary>
    public event Action? OnSaveFailed;

    public ILoggingService LoggingService { get; } = loggingService;

    public bool HasMore => _waiting.Count > 0;

    /// <summary>Lists the files of a save that is complete but not yet in place.</summary>
    private static string FinishedSavePath => Path.Combine(Folder, "Model.finished");

    private static string Folder => World.Current.Use<Folders>().Persistent;

    public static string GetModelPath(string? id) => Folders.PathBelow(Folder, GetFileName(id));

    /// <summary>Forgets the primary model.</summary>
    public static void ClearClientStorage() => Delete("");

    public void SaveModel(byte[] data) => SaveModel("", data);

    public void SaveModel(string id, byte[] data) => SaveModels([new(id, data)]);

    /// <summary>Stores the models and all that waits for them.</summary>
    public void SaveModels(IReadOnlyList<KeyValuePair<string, byte[]>> models)
    {
        try
        {
            PutFinishedSaveInPlace();
            var files = new Dictionary<string, byte[]>(_waiting);
            foreach (var (id, data) in models)
                files[GetFileName(id)] = data;

            List<string> changed = [.. files.Keys];
            // What the last save changed and this one doesn't is written again, so that the copies beside the files are
            // all of the same moment.
            foreach (var name in _lastSaved.Where(name => !files.ContainsKey(name)))
            {
                if (ReadFile(name) is { } data)
                    files[name] = data;
            }

            foreach (var (name, data) in files)
            {
                s_log.Trace(() => $"Save {name}");
                SafeFile.Write(GetPath(name) + Unfinished, SealedFile.Seal(data));
            }

            SafeFile.Write(FinishedSavePath, Encoding.UTF8.GetBytes(string.Join('\n', files.Keys)));
            PutFinishedSaveInPlace();
            _lastSaved = changed;
            _waiting.Clear();
            _fails = false;
        }
        catch (Exception error)
        {
            s_log.Error(() => $"Failed to save {string.Join(", ", models.Select(model => Describe(model.Key)))} : {error}");
            if (!_fails)
                OnSaveFailed?.Invoke();
            _fails = true;
            throw;
        }
    }

    /// <summary>
    /// Stores the model with the next save of the player's models. What they paid and what they got for it then appears
    /// together, however the game ends.
    /// </summary>
    public void SaveWithNext(string id, byte[] data) => SaveFileWithNext(GetFileName(id), data);

    /// <summary>Like <see cref="SaveWithNext"/>, for any text file of the persistent folder.</summary>
    public void SaveFileWithNext(string name, byte[] data)
    {
        // A name that leads out of the folder fails here, with its caller, and not in the next save of everything.
        GetPath(name);
        _waiting[name] = data;
    }

    /// <summary>The file as it will be after the next save; null when there is none, or only a damaged one.</summary>
    public byte[]? ReadFile(string name)
    {
        if (_waiting.TryGetValue(name, out var waiting) || !File.Exists(GetPath(name)))
            return waiting;

        try
        {
            return SealedFile.Open(File.ReadAllBytes(GetPath(name)));
        }
        catch (InvalidDataException error)
        {
            s_log.Warn(() => $"{name}: {error.Message}");
            return null;
        }
    }

    /// <summary>The names of the text files in a folder, as they will be after the next save.</summary>
    public IEnumerable<string> FindFiles(string folder, string beginning)
    {
        var path = GetPath(folder);
        var stored = Directory.Exists(path) ? Directory.GetFiles(path, "*.txt").Select(file => Path.Combine(folder, Path.GetFileName(file))) : [];
        return stored.Union(_waiting.Keys)
            .Where(name => name.StartsWith(Path.Combine(folder, beginning), StringComparison.Ordinal)).Order(StringComparer.Ordinal);
    }

    /// <summary>The model's bytes; none when it was never saved or nothing readable is left of it.</summary>
    public byte[] LoadModel(string id)
    {
        try
        {
            PrepareToRead(id);
            return ReadFile(GetFileName(id)) ?? [];
        }
        catch (Exception error)
        {
            s_log.Error(() => $"Failed to load {Describe(id)} : {error}");
            throw;
        }
    }

    /// <summary>The MD5 of the stored model, so that the backend needn't send it again; null when there is nothing to offer.</summary>
    public byte[]? GetModelChecksum(string id)
    {
        if (!enableModelCaching)
            return null;

        try
        {
            PrepareToRead(id);
            return ReadFile(GetFileName(id)) is { } data ? MD5.HashData(data) : null;
        }
        catch (Exception error)
        {
            s_log.Error(() => $"Failed to hash {Describe(id)} : {error}");
            return null;
        }
    }

    public void DeleteModel(string id)
    {
        try
        {
            _waiting.Remove(GetFileName(id));
            Delete(id);
        }
        catch (Exception error)
        {
            s_log.Error(() => $"Failed to delete cached {Describe(id)} : {error}");
        }
    }

    /// <summary>Support views belong to the backend.</summary>
    public void SaveSupportView(Dictionary<string, string> metadata) =>
        s_log.Trace(() => $"Saving metadata for support {string.Join(", ", metadata)}");

    private static string GetFileName(string? id) => $"Model{id}.txt";

    private static string GetPath(string name) => Folders.PathBelow(Folder, name);

    private static string Describe(string id) => id.Length == 0 ? "primary model" : $"model ID {id}";

    private static void Delete(string id)
    {
        // First the copy, or it would come back in the model's place.
        File.Delete(GetModelPath(id) + Former);
        File.Delete(GetModelPath(id));
    }

    private void PrepareToRead(string id)
    {
        PutFinishedSaveInPlace();
        // Each session begins with the primary model. Later the others couldn't go back without it.
        if (id.Length > 0)
            return;

        _waiting.Clear();
        KeepReadableModels();
        CopyModels();
    }

    /// <summary>Once the list stands, the save is done: whoever comes next, perhaps after a crash, puts the rest in place.</summary>
    private static void PutFinishedSaveInPlace()
    {
        if (!File.Exists(FinishedSavePath))
            return;

        foreach (var name in File.ReadAllLines(FinishedSavePath)
            .Where(name => name.EndsWith(".txt", StringComparison.Ordinal) && Folders.IsBelow(Folder, name)))
        {
            var path = GetPath(name);
            if (!File.Exists(path + Unfinished))
                continue;

            if (File.Exists(path))
                File.Move(path, path + Former, overwrite: true);
            File.Move(path + Unfinished, path);
        }

        File.Delete(FinishedSavePath);
    }

    /// <summary>
    /// Leaves only models that can be read. They refer to each other, so all go back together, and without the primary one
    /// the others are of no use. The game may end at any moment of this: a model that is missing beside its copy is
    /// damaged too, so the next start takes it up.
    /// </summary>
    private static void KeepReadableModels()
    {
        var damaged = FindModels("").Union(FindModels(Former)).Where(id => !IsReadable(id, "")).ToList();
        if (damaged.Count == 0)
            return;

        var copies = FindModels(Former).ToLookup(id => IsReadable(id, Former));
        var good = damaged.Exists(copies[true].Contains) ? copies[true].ToList() : [];
        s_log.Warn(() => $"Damaged files are set aside in {Folder}. "
            + (good.Count > 0 ? "The game goes on from the last good save" : "There is no good copy of them"));
        SetAside(copies[false], Former);
        SetAside(good.Union(damaged), "");
        foreach (var id in good)
            File.Move(GetModelPath(id) + Former, GetModelPath(id));

        if (File.Exists(GetModelPath("")))
            return;

        SetAside(FindModels(""), "");
        SetAside(FindModels(Former), Former);
    }

    /// <summary>What was readable now is what the game can go back to until the next save.</summary>
    private static void CopyModels()
    {
        try
        {
            foreach (var path in FindModels("").Select(GetModelPath))
            {
                var data = File.ReadAllBytes(path);
                if (!File.Exists(path + Former) || !data.AsSpan().SequenceEqual(File.ReadAllBytes(path + Former)))
                    SafeFile.Write(path + Former, data);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            s_log.Error(() => $"Failed to copy the models : {error.Message}");
        }
    }

    private static void SetAside(IEnumerable<string> ids, string ending)
    {
        foreach (var id in ids)
            SafeFile.SetAside(GetModelPath(id) + ending);
    }

    /// <summary>The ids of all models that have a file, or whatever else, with this ending.</summary>
    private static List<string> FindModels(string ending) => !Directory.Exists(Folder) ? [] :
        [.. Directory.EnumerateFileSystemEntries(Folder, "Model*" + ending).Select(path => ToId(Path.GetFileName(path), ending)).OfType<string>()];

    /// <summary>Null for a file that isn't a model's.</summary>
    private static string? ToId(string fileName, string ending)
    {
        if (!fileName.StartsWith("Model", StringComparison.Ordinal) || !fileName.EndsWith(".txt" + ending, StringComparison.Ordinal))
            return null;

        var id = fileName["Model".Length..^(".txt" + ending).Length];
        return id.All(char.IsAsciiDigit) || Guid.TryParseExact(id, "D", out _) ? id : null;
    }

    /// <summary>Reads it as the game will.</summary>
    private static bool IsReadable(string id, string ending)
    {
        try
        {
            var model = s_serializer.DeserializeWithType(ModelEnvelope.Load(SealedFile.Open(File.ReadAllBytes(GetModelPath(id) + ending)), null).Payload);
            return model != null && (id.Length > 0 || model is IPrimaryModel);
        }
        catch (Exception error)
        {
            s_log.Error(() => $"Failed to load {Describe(id)} : {error}");
            return false;
        }
    }
}
