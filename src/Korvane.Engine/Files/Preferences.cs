using System.Globalization;

namespace Korvane.Engine;

/// <summary>Small settings of this device, kept by name. Secrets don't belong here.</summary>
public sealed class Preferences : WorldService
{
    private Dictionary<string, string> _values = [];
    private string _path = "";
    private bool _changed;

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

    /// <summary>Writes the changes now. Otherwise they are written when the game ends. Nobody's work stops if that fails.</summary>
    public void Save()
    {
        if (!_changed)
            return;
        try
        {
            NamedTexts.Write(_path, _values);
            _changed = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            World.Log.Error($"The preferences can't be saved: {error.Message}");
        }
    }

    protected internal override void OnAttach()
    {
        _path = Path.Combine(World.Use<Folders>().Persistent, "preferences.json");
        _values = NamedTexts.Read(_path, World.Log);
    }

    protected internal override void OnQuit() => Save();
}
