namespace Korvane.Sdk.ModelFramework;

using System.Runtime.ExceptionServices;
using System.Security.Cryptography;
using Korvane.Engine;
using Korvane.Sdk.Logging;
using Vexo.Sdk;

/// <summary>
/// Keeps models as files on this device; in offline use they are all that the player has. Saves go to the disk beside the
/// game, which reads what it saved as if it were there. When a session begins with a file that is damaged, all models go
/// back to the save before, and what is damaged is set aside.
/// </summary>
public sealed class ClientStorageService(ILoggingService loggingService, bool enableModelCaching) : ISaveContext, IStorageService
{
    private static readonly ILog s_log = LogManager.GetLogger<ClientStorageService>();

    /// <summary>What the next save takes along, by the file's name. Whoever reads such a file gets this.</summary>
    private readonly Dictionary<string, byte[]> _waiting = [];

    /// <summary>What is on its way to the disk, and of that what has changed.</summary>
    private Dictionary<string, byte[]> _saving = [];
    private Dictionary<string, byte[]> _changed = [];
    private Task<bool>? _save;
    private string _subject = "";

    /// <summary>
    /// What has changed since the copies beside the files were made, mostly by the last save. The next one writes it again, so
    /// that they are all of the same moment.
    /// </summary>
    private Dictionary<string, byte[]> _lastSaved = [];

    /// <summary>
    /// All files as they lie on the disk. Most of them change seldom, and if somebody cleans or moves the folder away while the
    /// game runs, the next save puts back what is missing.
    /// </summary>
    private Dictionary<string, byte[]> _stored = [];
    private bool _fails;

    /// <summary>Raised when a save fails after one that worked, so that the player is told once.</summary>
    public event Action? OnSaveFailed;

    /// <summary>The session can't begin: there are models, but the game isn't let in to them. Nothing is lost.</summary>
    public event Action? OnLocked;

    public ILoggingService LoggingService { get; } = loggingService;

    /// <summary>Whether the next save would have to wait for the last.</summary>
    public bool IsSaving => _save != null;

    /// <summary>What the save under way couldn't store is more, too, so its end is awaited.</summary>
    public bool HasMore
    {
        get
        {
            Conclude();
            return _waiting.Count > 0 || _fails || (_stored.ContainsKey(ModelFiles.GetName("")) && !File.Exists(GetModelPath("")));
        }
    }

    private static ModelFiles Files => new(World.Current.Use<Folders>().Persistent);

    public static string GetModelPath(string? id) => Files.GetPath(ModelFiles.GetName(id));

    /// <summary>
    /// Whether a newer game has saved in this folder. Nothing there may change then. What can't be opened shows when the session begins.
    /// </summary>
    public static bool IsNewer(string folder)
    {
        try
        {
            return new ModelFiles(folder).HasNewer();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Forgets the primary model.</summary>
    public static void ClearClientStorage() => Files.Delete("");

    public void SaveModel(byte[] data) => SaveModel("", data);

    public void SaveModel(string id, byte[] data) => SaveModels([new(id, data)]);

    /// <summary>
    /// Begins to store the models and all that waits for them. Whether it worked shows later: what a save couldn't store
    /// goes with the next.
    /// </summary>
    public void SaveModels(IReadOnlyList<KeyValuePair<string, byte[]>> models)
    {
        Conclude();
        _changed = new(_waiting);
        foreach (var (id, data) in models)
            _changed[ModelFiles.GetName(id)] = data;
        try
        {
            foreach (var name in _stored.Keys.Except(Files.FindAll()))
                _changed.TryAdd(name, _stored[name]);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // What is missing can't be told, so this save has failed like any other.
            _save = Task.FromException<bool>(error);
        }

        _waiting.Clear();
        _saving = new(_lastSaved);
        foreach (var (name, data) in _changed)
            _saving[name] = data;

        _subject = string.Join(", ", models.Select(model => Describe(model.Key)));
        var (folder, files) = (Files, _saving);
        _save ??= Task.Run(() => folder.Write(files));
    }

    /// <summary>Returns when all that was saved is safe. Throws if it isn't.</summary>
    public void Finish()
    {
        if (Conclude() is { } error)
            ExceptionDispatchInfo.Throw(error);
    }

    /// <summary>Notices how the save went, if it has ended meanwhile.</summary>
    public void Update()
    {
        if (_save?.IsCompleted == true)
            Conclude();
    }

    /// <summary>
    /// Stores the shared model with the next save of the player's models. What they paid and what they got for it then
    /// appears together, however the game ends.
    /// </summary>
    public void SaveWithNext(string id, byte[] data) => SaveFileWithNext(ModelFiles.GetName(id), DeviceMigrations.Wrap(data));

    /// <summary>Like <see cref="SaveWithNext"/>, for any text file of the persistent folder.</summary>
    public void SaveFileWithNext(string name, byte[] data)
    {
        // A name that leads out of the folder fails here, with its caller, and not in the next save of everything.
        Files.GetPath(name);
        _waiting[name] = data;
    }

    /// <summary>The file as it will be after the next save; null when there is none, or only a damaged one.</summary>
    public byte[]? ReadFile(string name) => _waiting.GetValueOrDefault(name) ?? _saving.GetValueOrDefault(name) ?? Files.Read(name);

    /// <summary>The names of the text files in a folder, as they will be after the next save.</summary>
    public IEnumerable<string> FindFiles(string folder, string beginning) => Files.Find(folder).Union(_saving.Keys).Union(_waiting.Keys)
        .Where(name => name.StartsWith(Path.Combine(folder, beginning), StringComparison.Ordinal)).Order(StringComparer.Ordinal);

    /// <summary>
    /// The model's bytes; none when it was never saved or nothing readable is left of it. Shared models, whose ids are GUIDs,
    /// come without their envelope and in today's form: nobody after this looks at their version.
    /// </summary>
    public byte[] LoadModel(string id)
    {
        try
        {
            PrepareToRead(id);
            var stored = ReadFile(ModelFiles.GetName(id)) ?? [];
            return Guid.TryParse(id, out _) ? DeviceMigrations.Open(stored) : stored;
        }
        catch (Exception error)
        {
            s_log.Error(() => $"Failed to load {Describe(id)} : {error}");
            if (id.Length == 0 && error is IOException or UnauthorizedAccessException)
                OnLocked?.Invoke();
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
            return ReadFile(ModelFiles.GetName(id)) is { } data ? MD5.HashData(data) : null;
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
            Forget(id);
            Files.Delete(id);
        }
        catch (Exception error)
        {
            s_log.Error(() => $"Failed to delete cached {Describe(id)} : {error}");
        }
    }

    /// <summary>Makes room for a model that begins anew. What was there is kept beside it.</summary>
    public void SetModelAside(string id)
    {
        Forget(id);
        Files.SetAside(id);
    }

    /// <summary>Support views belong to the backend.</summary>
    public void SaveSupportView(Dictionary<string, string> metadata) =>
        s_log.Trace(() => $"Saving metadata for support {string.Join(", ", metadata)}");

    private static string Describe(string id) => id.Length == 0 ? "primary model" : $"model ID {id}";

    private void Forget(string id)
    {
        Conclude();
        _waiting.Remove(ModelFiles.GetName(id));
        _lastSaved.Remove(ModelFiles.GetName(id));
        _stored.Remove(ModelFiles.GetName(id));
    }

    /// <summary>Each session begins with the primary model. Later the others couldn't go back without it.</summary>
    private void PrepareToRead(string id)
    {
        if (id.Length > 0)
            return;

        Conclude();
        _waiting.Clear();
        _lastSaved = Files.Recover();
        _stored = Files.ReadAll();
    }

    /// <summary>Waits for the save, if there is one, and answers why it failed.</summary>
    private Exception? Conclude()
    {
        if (_save is not { } save)
            return null;

        var saved = _saving;
        (_save, _saving) = (null, []);
        try
        {
            _lastSaved = save.GetAwaiter().GetResult() ? _changed : saved;
            foreach (var (name, data) in saved)
                _stored[name] = data;
            _fails = false;
            return null;
        }
        catch (Exception error)
        {
            s_log.Error(() => $"Failed to save {_subject} : {error}");
            foreach (var (name, data) in _changed)
                _waiting.TryAdd(name, data);

            if (!_fails)
                OnSaveFailed?.Invoke();
            _fails = true;
            return error;
        }
    }
}
