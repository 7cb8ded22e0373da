namespace Korvane.Engine;

using System.Globalization;

/// <summary>
/// Small settings of this device, kept by name. What changes in a frame goes to the disk when the frame ends, beside the
/// game. Secrets don't belong here.
/// </summary>
public sealed class Preferences : WorldService
{
    private const string Copy = ".old";

    private Dictionary<string, string> _values = [];
    private string _path = "";

    /// <summary>When the file was written that this game has read or saved last.</summary>
    private DateTime? _time;
    private bool _isNew;
    private bool _changed;
    private bool _failed;
    private Task? _saving;

    /// <summary>The game began without any, and now there are some, as from a drive that was away at the start. They stay as they are.</summary>
    private bool HasFound => _isNew && SafeFile.GetTime(_path) is { } time && !SafeFile.IsSame(time, _time);

    public bool Has(string name) => _values.ContainsKey(name);

    public string GetText(string name, string ifMissing = "") => _values.GetValueOrDefault(name, ifMissing);

    public int GetInt(string name, int ifMissing = 0) =>
        _values.TryGetValue(name, out var text) && int.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : ifMissing;

    public float GetFloat(string name, float ifMissing = 0) =>
        _values.TryGetValue(name, out var text) && float.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : ifMissing;

    public void Set(string name, string value)
    {
        _changed |= _values.GetValueOrDefault(name) != value;
        _values[name] = value;
    }

    public void Set(string name, int value) => Set(name, value.ToString(CultureInfo.InvariantCulture));

    public void Set(string name, float value) => Set(name, value.ToString(CultureInfo.InvariantCulture));

    public void Delete(string name) => _changed |= _values.Remove(name);

    public void DeleteAll()
    {
        _values.Clear();
        _changed = true;
    }

    /// <summary>Returns when all changes are safe. Nobody's work stops if that fails.</summary>
    public void Save()
    {
        Conclude();
        // Somebody may have cleaned the folder meanwhile, or put an older one in its place.
        if (_changed || _failed || (_values.Count > 0 && SafeFile.IsBehind(_path, _time)))
            Begin();
        Conclude();
    }

    /// <summary>Begins again with those that have come late.</summary>
    public void TakeOver()
    {
        if (HasFound)
            Open();
    }

    protected internal override void OnAttach()
    {
        _path = Path.Combine(World.Use<Folders>().Persistent, "preferences.json");
        Open();
        World.Every(FramePhase.EndOfFrame, SaveBeside);
    }

    protected internal override void OnQuit() => Save();

    private Dictionary<string, string> Read() => NamedTexts.Read(_path, World.Log) is { Count: > 0 } values ? values : NamedTexts.Read(_path + Copy, World.Log);

    private void Open()
    {
        _values = World.Use<Folders>().ReadPatiently(Read);
        _time = SafeFile.GetTime(_path);
        (_isNew, _changed) = (_values.Count == 0, false);
    }

    private void SaveBeside()
    {
        if (_saving?.IsCompleted == true)
            Conclude();
        if (_changed && _saving == null)
            Begin();
    }

    private void Begin()
    {
        if (HasFound)
            return;
        _changed = false;
        var values = new Dictionary<string, string>(_values);
        _saving = Task.Run(() =>
        {
            NamedTexts.Write(_path, values);
            NamedTexts.Write(_path + Copy, values);
        });
    }

    private void Conclude()
    {
        if (_saving == null)
            return;
        try
        {
            _saving.GetAwaiter().GetResult();
            _failed = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            _failed = true;
            World.Log.Error($"The preferences can't be saved: {error.Message}");
        }

        _time = SafeFile.GetTime(_path);
        _saving = null;
    }
}
