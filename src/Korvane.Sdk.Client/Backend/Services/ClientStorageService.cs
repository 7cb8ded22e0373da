namespace Korvane.Sdk.ModelFramework;

using System.Runtime.ExceptionServices;
using System.Security.Cryptography;
using System.Text;
using Korvane.Engine;
using Korvane.Sdk.Logging;
using Vexo.Sdk;

/// <summary>
/// Keeps models as files on this device; in offline use they are all that the player has. A session reads them once, when it
/// begins. From then on its memory is the truth, and saves go to the disk beside the game. When a session begins with a file
/// that is damaged, all models go back to the save before, and what is damaged is set aside.
/// </summary>
public sealed class ClientStorageService(ILoggingService loggingService, bool enableModelCaching) : ISaveContext, IStorageService
{
    /// <summary>A save that comes late is whole once no more files have come for so long.</summary>
    private const double QuietSeconds = 10;

    private static readonly ILog s_log = LogManager.GetLogger<ClientStorageService>();
    private static readonly string s_player = ModelFiles.GetName("");

    /// <summary>All that the session keeps, by the file's name.</summary>
    private Dictionary<string, KeptFile> _files = [];

    /// <summary>Answers of what the copies are older now.</summary>
    private Task<HashSet<string>>? _save;
    private string _subject = "";

    /// <summary>
    /// What has changed since the copies beside the files were made, mostly by the last save. The next one writes it again, so
    /// that they are all of the same moment. Null for everything: at the start, and after a save that failed.
    /// </summary>
    private HashSet<string>? _lastSaved;

    /// <summary>When the session has written its player, if it began without any save. One of another time has come late.</summary>
    private List<DateTime?>? _ownTimes;

    /// <summary>The times of what has come late, and since when nothing more came.</summary>
    private (long Times, double Since) _found;

    /// <summary>Raised when a save fails after one that worked.</summary>
    public event Action? OnSaveFailed;

    /// <summary>The session can't begin: there are models, but the game isn't let in to them. Nothing is lost.</summary>
    public event Action? OnLocked;

    /// <summary>
    /// The session began without any save, and now there is one, as from a drive that was away at the start. It stays as it is, and this
    /// session saves no more.
    /// </summary>
    public event Action? OnFound;

    /// <summary>What the system said when the session couldn't begin.</summary>
    public string? Obstacle { get; private set; }

    public ILoggingService LoggingService { get; } = loggingService;

    /// <summary>Nothing since the last save that worked is safe.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>Whether the next save would have to wait for the last.</summary>
    public bool IsSaving => _save != null;

    /// <summary>
    /// What the save under way couldn't store is more, too, so its end is awaited. So are copies that are older than their files: one that is damaged
    /// would take back what was done last, and a new one would be lost.
    /// </summary>
    public bool HasMore
    {
        get
        {
            Conclude();
            return HasFailed || _lastSaved?.Count > 0 || _files.Any(Files.IsBehind);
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
    public static void ClearClientStorage()
    {
        World.Current.Use<UnsavedFiles>().Storage = null;
        Files.Delete("");
    }

    public void SaveModel(byte[] data) => SaveModel("", data);

    public void SaveModel(string id, byte[] data) => SaveModels([new(id, data)]);

    /// <summary>
    /// Begins to store the models and all that waits for them. Whether it worked shows later: what a save couldn't store
    /// goes with the next.
    /// </summary>
    public void SaveModels(IReadOnlyList<KeyValuePair<string, byte[]>> models)
    {
        Conclude();
        // That of the last save, before the new one takes its place.
        _ownTimes?.Add(_files.GetValueOrDefault(s_player)?.Time);
        foreach (var (id, data) in models)
            SaveFileWithNext(ModelFiles.GetName(id), data);
        if (_ownTimes != null && Files.GetTime(s_player) is { } time && !_ownTimes.Exists(own => SafeFile.IsSame(time, own)))
        {
            BeginAgain();
            return;
        }

        _subject = string.Join(", ", models.Select(model => Describe(model.Key)));
        var (folder, files, again) = (Files, new Dictionary<string, KeptFile>(_files), _lastSaved);
        _save = Task.Run(() => folder.Write(files, again ?? [.. files.Keys]));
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
        // The copies only follow once nothing changes.
        if (_files.GetValueOrDefault(name)?.Data.AsSpan().SequenceEqual(data) != true)
            _files[name] = new(data);
    }

    /// <summary>The file as it will be after the next save; null when there is none.</summary>
    public byte[]? ReadFile(string name) => _files.GetValueOrDefault(name)?.Data;

    /// <summary>The names of the text files in a folder, as they will be after the next save.</summary>
    public IEnumerable<string> FindFiles(string folder, string beginning) =>
        _files.Keys.Where(name => name.StartsWith(Path.Combine(folder, beginning), StringComparison.Ordinal)).Order(StringComparer.Ordinal);

    /// <summary>The ids of the shared models in which the text stands.</summary>
    public List<Guid> FindSharedModels(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        return [.. _files.Where(file => file.Value.Data.AsSpan().IndexOf(bytes) >= 0).Select(file => ModelFiles.GetSharedId(file.Key)).OfType<Guid>()];
    }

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
            if (error is IOException or UnauthorizedAccessException)
            {
                Obstacle = error.Message;
                OnLocked?.Invoke();
            }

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
        _files.Remove(ModelFiles.GetName(id));
        _lastSaved?.Remove(ModelFiles.GetName(id));
    }

    /// <summary>Each session begins with the primary model. Later the others couldn't go back without it.</summary>
    private void PrepareToRead(string id)
    {
        if (id.Length > 0)
            return;

        Conclude();
        if (World.Current.Use<UnsavedFiles>().Storage is { } last)
        {
            (_files, _lastSaved, _ownTimes) = (last._files, last._lastSaved, last._ownTimes);
            return;
        }

        _files = World.Current.Use<Folders>().ReadPatiently(Files.Open);
        _lastSaved = null;
        _ownTimes = _files.ContainsKey(s_player) ? null : [];
    }

    /// <summary>A sync program brings one file after the other, so the game begins again once none has come for a while.</summary>
    private void BeginAgain()
    {
        var (times, now) = (Files.SumTimes(), World.Current.Clock.RealTime);
        if (times != _found.Times)
            _found = (times, now);
        if (now - _found.Since < QuietSeconds)
            return;

        World.Current.Use<UnsavedFiles>().Storage = null;
        OnFound?.Invoke();
    }

    /// <summary>Waits for the save, if there is one, and answers why it failed.</summary>
    private Exception? Conclude()
    {
        if (_save is not { } save)
            return null;

        _save = null;
        var unsaved = World.Current.Use<UnsavedFiles>();
        try
        {
            _lastSaved = save.GetAwaiter().GetResult();
            HasFailed = false;
            unsaved.Storage = null;
            return null;
        }
        catch (Exception error)
        {
            s_log.Error(() => $"Failed to save {_subject} : {error}");
            unsaved.Storage = this;
            // Some files may be in place already, and their copies newer than the others.
            _lastSaved = null;
            if (!HasFailed)
                OnSaveFailed?.Invoke();
            HasFailed = true;
            return error;
        }
    }
}
