/*
 * Turns a tournament into a look: UpdateEnvironment finds its configuration row, parses the line
 * of settings with a preset to fall back on, and hands the result to SetTournamentEnvironment.
 * That method remembers the settings, lets the subclass show them and starts up to three particle
 * effects. Effects load in routines, which are kept so that the next change can stop them.
 */
namespace Ashmere.UX;

using Ashmere.Client;
using Korvane.Sdk.Logging;

/// <summary>Dresses the sky and the skyline behind a cup. What they are made of is the designers' matter.</summary>
public abstract class TournamentLandingPageEnvironmentController : SceneComponent
{
    private static readonly ILog s_log = LogManager.GetLogger<TournamentLandingPageEnvironmentController>();

    /// <summary>
    /// Loads begun for the present look. One left running could put its effect into the look that
    /// follows.
    /// </summary>
    private readonly List<FrameRoutine> _loading = [];

    public required TournamentLandingPageEnvironmentSettings Day { get; set; }
    public required TournamentLandingPageEnvironmentSettings DuskOrDawn { get; set; }
    public required TournamentLandingPageEnvironmentSettings Night { get; set; }
    public required TournamentLandingPageEnvironmentSettings HolidayEvent { get; set; }

    /// <summary>What may float in the air. Settings name it by its number, from 1.</summary>
    public List<string> ParticleEffectsIds { get; set; } = [];

    /// <summary>Holds nothing else.</summary>
    public required SceneObject ParticleEffectsRoot { get; set; }

    /// <summary>How it looks now.</summary>
    public TournamentLandingPageEnvironmentSettings? Settings { get; private set; }

    public void UpdateEnvironment(TournamentLeaderboardPath context)
    {
        var ged = Ged.Instance;
        // Needed here as well, since a cup without an id or a row never gets to
        // SetTournamentEnvironment. It then keeps the previous light and Settings, but loses the
        // effects and still gets its own background.
        ClearEffects();
        var id = ged.TournamentLookup.GetTournamentEnvironmentCSVConfiguration(context.TournamentIndex);
        if (!string.IsNullOrEmpty(id) && ged.Find<TournamentEnvironmentConfig>(id) is { } row)
        {
            // A failed parse yields the preset, so the settings can be shown either way. An empty
            // column simply means the preset and isn't worth a warning.
            if (!TryParse(row.EnvironmentSettingsCSV, row.DefaultPresetId, out var settings) && !string.IsNullOrEmpty(row.EnvironmentSettingsCSV))
                s_log.Warn(() => "Tournament Environment couldn't parse: " + id);
            SetTournamentEnvironment(settings);
        }

        ShowBackground(ged.TournamentLookup.GetTournamentEnvironmentBackgroundId(context.TournamentIndex));
    }

    public void SetTournamentEnvironment(TournamentLandingPageEnvironmentSettings settings)
    {
        ClearEffects();
        // Stored without a copy: after a fallback, Settings is the very preset object, and
        // changing its fields would change that preset.
        Show(Settings = settings);
        foreach (var effect in (ReadOnlySpan<int>)[settings.FirstParticleEffect, settings.SecondParticleEffect, settings.ThirdParticleEffect])
            Spawn(effect);
    }

    public bool TryParse(string? text, string defaultPresetId, out TournamentLandingPageEnvironmentSettings settings) =>
        TournamentLandingPageEnvironmentSettings.TryParse(text, GetSettingsByTimeOfDay(defaultPresetId), out settings);

    /// <summary>
    /// Names must match exactly, case included; any other text gives HolidayEvent.
    /// </summary>
    public TournamentLandingPageEnvironmentSettings GetSettingsByTimeOfDay(string preset) => preset switch
    {
        "Day" => Day,
        "DuskOrDawn" => DuskOrDawn,
        "Night" => Night,
        _ => HolidayEvent,
    };

    /// <summary>The light and its colours.</summary>
    protected abstract void Show(TournamentLandingPageEnvironmentSettings settings);

    /// <summary>The skyline.</summary>
    protected abstract void ShowBackground(string id);

    private void Spawn(int effect)
    {
        // With four ids, 1 to 4 are valid and 4 is found at index 3. 0 and numbers past the list
        // spawn nothing.
        if (effect < 1 || effect > ParticleEffectsIds.Count)
            return;
        var assets = TournamentAssetHolder.Instance;
        var id = ParticleEffectsIds[effect - 1];
        // Nobody waits for a download to see some sparks.
        if (!assets.RequiresLandingPageVFXAssetBundleDownloads(id))
            _loading.Add(StartRoutine(assets.LoadAssetBundlesForLandingPageVFX(id, loaded => World.Copy(assets.GetLandingPageVFXObject(loaded), ParticleEffectsRoot.Transform))));
    }

    private void ClearEffects()
    {
        // Loads stop before the children go, so none can add another afterwards. Finished loads
        // stay in the list until here too.
        _loading.ForEach(load => load.Stop());
        _loading.Clear();
        ParticleEffectsRoot.ClearChildren();
    }
}
