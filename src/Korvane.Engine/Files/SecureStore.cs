namespace Korvane.Engine;

/// <summary>
/// Small secrets, such as the device's token, apart from the preferences: in a file that only the player's own account
/// can read. Its values never reach a log.
/// </summary>
public sealed class SecureStore : WorldService
{
    private Dictionary<string, string> _values = [];
    private string _path = "";
    private bool _unread;
    private bool _unsaved;

    /// <summary>Empty when there is none.</summary>
    public string Get(string name) => _values.GetValueOrDefault(name, "");

    /// <summary>Kept at once. If that fails, the caller hears of it, and the end of the game is another chance.</summary>
    public void Set(string name, string value)
    {
        if (_values.GetValueOrDefault(name) == value)
            return;
        _values[name] = value;
        Save();
    }

    public void Delete(string name)
    {
        if (_values.Remove(name))
            Save();
    }

    protected internal override void OnAttach()
    {
        _path = Path.Combine(World.Use<Folders>().Persistent, "secrets", "store.json");
        try
        {
            _values = World.Use<Folders>().ReadPatiently(() => NamedTexts.Read(_path, World.Log));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Who has none gets new ones, which is no reason to keep anybody from his game.
            World.Log.Warning($"The secrets can't be read now: {error.Message}");
            _unread = true;
        }
    }

    protected internal override void OnQuit()
    {
        if (_unsaved || (_values.Count > 0 && !File.Exists(_path)))
            Save();
    }

    private void Save()
    {
        _unsaved = true;
        var folder = Path.GetDirectoryName(_path)!;
        if (File.Exists(folder))
            SafeFile.SetAside(folder);
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        if (_unread)
            SafeFile.SetAside(_path);
        _unread = false;
        NamedTexts.Write(_path, _values);
        _unsaved = false;
    }
}
