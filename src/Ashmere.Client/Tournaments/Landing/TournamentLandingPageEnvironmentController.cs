using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Engine;
using Korvane.Sdk.Logging;

namespace Ashmere.UX;

/// <summary>Dresses the sky and the skyline behind a cup. What they are made of is the designers' matter.</summary>
public abstract class TournamentLandingPageEnvironmentController : SceneComponent
{
    private static readonly ILog s_log = LogManager.GetLogger<TournamentLandingPageEnvironmentController>();

    public required TournamentLandingPageEnvironmentSettings Day { get; set; }
    public required TournamentLandingPageEnvironmentSettings DuskOrDawn { get; set; }
    public required TournamentLandingPageEnvironmentSettings Night { get; set; }
    public required TournamentLandingPageEnvironmentSettings HolidayEvent { get; set; }

    public void UpdateEnvironment(TournamentLeaderboardPath context)
    {
        Ged ged = Ged.Instance;
        string id = ged.TournamentLookup.GetTournamentEnvironmentCSVConfiguration(context.TournamentIndex);
        if (string.IsNullOrEmpty(id) || ged.Find<TournamentEnvironmentConfig>(id) is not { } row)
            return;
        if (!TryParse(row.EnvironmentSettingsCSV, row.DefaultPresetId, out TournamentLandingPageEnvironmentSettings settings) && !string.IsNullOrEmpty(row.EnvironmentSettingsCSV))
            s_log.Warn(() => "Tournament Environment couldn't parse: " + id);
        Show(settings, ged.TournamentLookup.GetTournamentEnvironmentBackgroundId(context.TournamentIndex));
    }

    public bool TryParse(string? text, string defaultPresetId, out TournamentLandingPageEnvironmentSettings settings) =>
        TournamentLandingPageEnvironmentSettings.TryParse(text, GetSettingsByTimeOfDay(defaultPresetId), out settings);

    public TournamentLandingPageEnvironmentSettings GetSettingsByTimeOfDay(string preset) => preset switch
    {
        "Day" => Day,
        "DuskOrDawn" => DuskOrDawn,
        "Night" => Night,
        _ => HolidayEvent,
    };

    /// <param name="settings">The light and its colours.</param>
    /// <param name="backgroundId">The skyline.</param>
    protected abstract void Show(TournamentLandingPageEnvironmentSettings settings, string backgroundId);
}
