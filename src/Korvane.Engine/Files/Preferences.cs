namespace Korvane.Engine;

using System.Globalization;

/// <summary>
/// Small settings of this device, kept by name. What changes in a frame goes to the disk when the frame ends, beside the
/// game. Secrets don't belong here.
/// </summary>
public sealed class Preferences : WorldService
{
    private const string Copy = ".old";
    private const float SecondsBetweenLooks = 10;

    private Dictionary<string, string> _values = [];

    /// <summary>What others had written when this game first met it.</summary>
    private readonly Dictionary<string, string> _met = [];

    /// <summary>What has changed since the start.</summary>
    private readonly HashSet<string> _set = [];
    private string _path = "";
    private DateTime _time;
    private bool _changed;
    private bool _failed;
    private double _nextLook;
    private Task? _saving;

    /// <summary>A save has failed, or somebody has cleaned the folder meanwhile, or put an older one in its place.</summary>
    private bool IsBehind => _failed || (_values.Count > 0 && (SafeFile.GetTime(_path) < _time || NamedTexts.IsDamaged(_path)));

    public bool Has(string name) => _values.ContainsKey(name);

    public string GetText(string name, string ifMissing = "") => _values.GetValueOrDefault(name, ifMissing);

    public int GetInt(string name, int ifMissing = 0) =>
        _values.TryGetValue(name, out var text) && int.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : ifMissing;

    public float GetFloat(string name, float ifMissing = 0) =>
        _values.TryGetValue(name, out var text) && float.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : ifMissing;

    public void Set(string name, string value)
    {
        if (_values.GetValueOrDefault(name) == value)
            return;
        _values[name] = value;
        _set.Add(name);
        _changed = true;
    }

    public void Set(string name, int value) => Set(name, value.ToString(CultureInfo.InvariantCulture));

    public void Set(string name, float value) => Set(name, value.ToString(CultureInfo.InvariantCulture));

    public void Delete(string name)
    {
        _changed |= _values.Remove(name);
        _set.Add(name);
    }

    public void DeleteAll()
    {
        foreach (var name in _values.Keys)
            Delete(name);
    }

    /// <summary>Returns when all changes are safe. Nobody's work stops if that fails.</summary>
    public void Save()
    {
        Conclude();
        if (_changed || IsBehind)
            Begin();
        Conclude();
    }

    /// <summary>
    /// Takes over what others have written, such as those from a drive that was away at the start. What has been set since stays. False while
    /// nobody can read them.
    /// </summary>
    public bool TakeOver()
    {
        try
        {
            foreach (var (name, text) in Read())
            {
                _met.TryAdd(name, text);
                if (!_set.Contains(name))
                    _values[name] = text;
            }

            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Here what others had written counts more than what has been set since.</summary>
    public void GiveBack(string beginning)
    {
        foreach (var (name, text) in _met)
            if (name.StartsWith(beginning, StringComparison.Ordinal))
                Set(name, text);
    }

    protected internal override void OnAttach()
    {
        _path = Path.Combine(World.Use<Folders>().Persistent, "preferences.json");
        _values = World.Use<Folders>().ReadPatiently(Read);
        _time = SafeFile.GetTime(_path);
        World.Every(FramePhase.EndOfFrame, SaveBeside);
    }

    protected internal override void OnQuit() => Save();

    private Dictionary<string, string> Read() => NamedTexts.Read(_path, World.Log) is { Count: > 0 } values ? values : NamedTexts.Read(_path + Copy, World.Log);

    private void SaveBeside()
    {
        if (_saving?.IsCompleted == true)
            Conclude();
        var now = World.Clock.RealTime;
        var looks = now >= _nextLook;
        if (looks)
            _nextLook = now + SecondsBetweenLooks;
        if (_saving == null && (_changed || (looks && IsBehind)))
            Begin();
    }

    private void Begin()
    {
        if (SafeFile.GetTime(_path) != _time && !TakeOver())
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
            _time = SafeFile.GetTime(_path);
            _failed = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            _failed = true;
            World.Log.Error($"The preferences can't be saved: {error.Message}");
        }

        _saving = null;
    }
}
