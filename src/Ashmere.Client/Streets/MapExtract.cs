namespace Ashmere.Map.Features;

using Ashmere.Map.Data;

/// <summary>
/// The OpenStreetMap extract in which the player walks, if he named one. Beyond its edge, and where it can't be read,
/// it covers nothing.
/// </summary>
public sealed class MapExtract : WorldService, IFeatureSource
{
    private const string Preference = "Map.Extract";

    /// <summary>Whoever names an extract twice doesn't have it cut twice at once.</summary>
    private readonly Lock _opening = new();

    private Lazy<ExtractStore?>? _store;
    private Exception? _error;

    /// <summary>What the player has named, the last at the end. Each has to prove that it is a map.</summary>
    private readonly List<string> _unproven = [];

    /// <summary>Found beforehand: a world's services are no business of other threads.</summary>
    private MainThread _mainThread = null!;

    /// <summary>Another map is to be shown.</summary>
    public event Action? Changed;

    /// <summary>The player can walk in it now.</summary>
    public event Action<ExtractStore>? Opened;

    /// <summary>An extract can't be used: which one, and why.</summary>
    public event Action<string, string>? Failed;

    /// <summary>The extract, from the frame on in which everybody hears that it is open.</summary>
    public ExtractStore? Store { get; private set; }

    /// <summary>Why the extract can't be used; empty while nothing is known against it.</summary>
    public string Problem => _error == null ? "" : Describe(_error);

    /// <summary>What the player named last, unless it is known to be no map.</summary>
    public string Chosen => _unproven is [.., var last] ? last : File;

    /// <summary>Whether an extract is still to come.</summary>
    public bool IsReading => _unproven.Count > 0 || (IsShown && Store == null);

    /// <summary>Whether the streets around the player are those of an extract.</summary>
    public bool IsShown => File.Length > 0 && _error == null;

    /// <summary>Named in an earlier run, and no other one in this.</summary>
    public bool IsRemembered { get; private set; }

    /// <summary>For this run of the game; empty for none.</summary>
    public string File
    {
        get;
        set
        {
            // Who names the same one again has mended it.
            if (field == value && _error == null)
                return;
            IsRemembered = false;
            field = value;
            (Store, _error) = (null, null);
            var folder = Folder;
            var store = _store = value.Length == 0 ? null : new Lazy<ExtractStore?>(() => Open(value, folder));
            // It takes a while the first time, so it begins before somebody needs it.
            if (store != null)
                _ = Task.Run(() => store.Value);
            Changed?.Invoke();
        }
    }

    = "";

    private string Folder => Path.Combine(World.Use<Folders>().Temporary, "maps");

    /// <summary>The file that people mean who copied its name from elsewhere, or write as in a terminal.</summary>
    public static string FindPath(string text)
    {
        text = text.Trim(' ', '"', '\'');
        if (text.StartsWith("file:", StringComparison.OrdinalIgnoreCase) && Uri.TryCreate(text, UriKind.Absolute, out var address))
            text = address.LocalPath;
        else if (text is ['~', '/' or '\\', ..])
            text = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile) + text[1..];
        return text.Length == 0 ? "" : Path.GetFullPath(text);
    }

    /// <summary>Takes an extract for this run and all that follow, once it is known to be one. Until then the old one stays.</summary>
    public void Choose(string file)
    {
        if (file.Length > 0 && file != File)
        {
            var isRead = _unproven.Remove(file);
            _unproven.Add(file);
            if (isRead)
                return;
            var folder = Folder;
            _ = Task.Run(() => Open(file, folder));
            return;
        }

        _unproven.Clear();
        File = file;
        if (file.Length == 0 || Store != null)
            Remember();
        else
            _unproven.Add(file);
    }

    /// <summary>Makes room on the disk: only the map of this run and the one of the next are of use.</summary>
    public void Tidy()
    {
        try
        {
            ExtractStore.Tidy(Folder, File, World.Use<Preferences>().GetText(Preference));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            World.Log.Warning($"Old maps can't be removed: {error.Message}");
        }
    }

    /// <summary>On worker threads: the first one reads the extract, and others wait for it.</summary>
    public bool Covers(MapTile tile) => _store?.Value?.Covers(tile) ?? false;

    public bool Knows(double x, double y) => _store?.Value?.Knows(x, y) ?? false;

    public bool Floods(double x, double y) => _store?.Value?.Floods(x, y) ?? false;

    public IReadOnlyList<FeatureRecord> Load(MapTile tile) => _store?.Value?.Load(tile) ?? [];

    protected override void OnAttach()
    {
        _mainThread = World.Use<MainThread>();
        File = World.Use<Preferences>().GetText(Preference);
        IsRemembered = true;
    }

    private void Remember() => World.Use<Preferences>().Set(Preference, File);

    private static string Describe(Exception error) => (error as MapExtractException)?.Describe() ?? error.Message;

    private ExtractStore? Open(string file, string folder)
    {
        try
        {
            // Who has mistyped hears of it at once.
            if (!ExtractStore.Exists(file, folder))
                throw new MapExtractException("Missing", file);
            lock (_opening)
            {
                var store = ExtractStore.Open(file, folder);
                _mainThread.Post(() => OnOpened(file, store));
                return store;
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            _mainThread.Post(() => OnFailed(file, error));
            return null;
        }
    }

    private void OnOpened(string file, ExtractStore store)
    {
        if (file == File)
        {
            Store = store;
            if (_unproven.Remove(file))
                Remember();
            Opened?.Invoke(store);
        }
        else if (_unproven.IndexOf(file) is >= 0 and var place)
        {
            // Those before it have come too late. Its own tiles are cut now, so it opens again at once.
            _unproven.RemoveRange(0, place);
            File = file;
        }
    }

    private void OnFailed(string file, Exception error)
    {
        var isChosen = _unproven.Remove(file);
        if (file == File)
            _error = error;
        else if (!isChosen)
            return;
        Failed?.Invoke(file, Describe(error));
    }
}
