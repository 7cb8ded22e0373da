using Ashmere.Map.Data;
using Korvane.Engine;

namespace Ashmere.Map.Features;

/// <summary>
/// The OpenStreetMap extract in which the player walks, if he named one. Beyond its edge, and where it can't be read,
/// it covers nothing.
/// </summary>
public sealed class MapExtract : WorldService, IFeatureSource
{
    private const string Preference = "Map.Extract";
    private Lazy<ExtractStore?>? _store;

    /// <summary>Another map is to be shown.</summary>
    public event Action? Changed;

    /// <summary>The extract can't be used; tells the player why.</summary>
    public event Action<string>? Failed;

    /// <summary>For this run of the game; empty for none.</summary>
    public string File
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            string folder = Path.Combine(World.Use<Folders>().Temporary, "maps");
            _store = value.Length == 0 ? null : new Lazy<ExtractStore?>(() => Open(value, folder));
            Changed?.Invoke();
        }
    }

    = "";

    /// <summary>Takes an extract for this run and all that follow.</summary>
    public void Choose(string file)
    {
        World.Use<Preferences>().Set(Preference, file);
        File = file;
    }

    /// <summary>On worker threads: the first one reads the extract, and others wait for it.</summary>
    public bool Covers(MapTile tile) => _store?.Value?.Covers(tile) ?? false;

    public IReadOnlyList<FeatureRecord> Load(MapTile tile) => _store?.Value?.Load(tile) ?? [];

    protected override void OnAttach() => File = World.Use<Preferences>().GetText(Preference);

    private ExtractStore? Open(string file, string folder)
    {
        try
        {
            return ExtractStore.Open(file, folder);
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            World.Use<MainThread>().Post(() =>
            {
                World.Log.Warning($"{file}: {error.Message}");
                Failed?.Invoke(error.Message);
            });
            return null;
        }
    }
}
