using System.Globalization;

namespace Korvane.Engine;

/// <summary>Small settings of this device, kept by name. Secrets don't belong here.</summary>
public sealed class Preferences : WorldService
{
    /// <summary>The seconds that a change waits for others. Whoever's game is cut off loses no more than these.</summary>
    private const float Patience = 2;

    private Dictionary<string, string> _values = [];
    private string _path = "";
    private bool _changed;
    private float _waited;
    private Task<bool> _writing = Task.FromResult(true);

    public bool Has(string name) => _values.ContainsKey(name);

    public string GetText(string name, string ifMissing = "") => _values.GetValueOrDefault(name, ifMissing);

    public int GetInt(string name, int ifMissing = 0) =>
        _values.TryGetValue(name, out string? text) && int.TryParse(text, CultureInfo.InvariantCulture, out int value) ? value : ifMissing;

    public float GetFloat(string name, float ifMissing = 0) =>
        _values.TryGetValue(name, out string? text) && float.TryParse(text, CultureInfo.InvariantCulture, out float value) ? value : ifMissing;

    public void Set(string name, string value)
    {
        _values[name] = value;
        _changed = true;
    }

    public void Set(string name, int value) => Set(name, value.ToString(CultureInfo.InvariantCulture));

    public void Set(string name, float value) => Set(name, value.ToString(CultureInfo.InvariantCulture));

    public void Delete(string name) => _changed |= _values.Remove(name);

    public void DeleteAll()
    {
        _values.Clear();
        _changed = true;
    }

    /// <summary>Writes the changes now. Otherwise they are written a little later, beside the game.</summary>
    public void Save()
    {
        if (_writing.Result && !_changed)
            return;
        _changed = false;
        _writing = Task.FromResult(Write(NamedTexts.Format(_values)));
    }

    protected internal override void OnAttach()
    {
        _path = Path.Combine(World.Use<Folders>().Persistent, "preferences.json");
        _values = NamedTexts.Read(_path, World.Log);
        World.Every(FramePhase.EndOfFrame, SaveLater);
    }

    protected internal override void OnQuit() => Save();

    private void SaveLater()
    {
        if (!_changed || !_writing.IsCompleted || (_waited += World.Clock.UnscaledDelta) < Patience)
            return;
        (_changed, _waited) = (false, 0);
        byte[] content = NamedTexts.Format(_values);
        _writing = Task.Run(() => Write(content));
    }

    /// <summary>Nobody's work stops if that fails.</summary>
    private bool Write(byte[] content)
    {
        try
        {
            SafeFile.Write(_path, content);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            World.Log.Error($"The preferences can't be saved: {error.Message}");
            return false;
        }
    }
}
