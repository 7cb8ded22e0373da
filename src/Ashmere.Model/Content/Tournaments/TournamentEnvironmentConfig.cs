namespace Ashmere.Model.Content;

/// <summary>
/// The look of a tournament's landing page and fights. The Id is what a tournament's EnvironmentId names.
/// </summary>
public sealed class TournamentEnvironmentConfig : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>
    /// The name of the time-of-day preset whose settings stand in where the CSV gives none or cannot be read.
    /// </summary>
    public string DefaultPresetId { get; set; } = null!;

    /// <summary>
    /// The landing page's environment settings as comma-separated values, in the form the tournament landing page reads
    /// and writes; a text that does not match leaves the preset's settings and a warning is logged.
    /// </summary>
    public string EnvironmentSettingsCSV { get; set; } = null!;

    /// <summary>The particle effects spawned in the tournament's fights.</summary>
    public List<TournamentEnvironmentConfig_TournamentCombatVFX> TournamentCombatVFX { get; set; } = null!;
}
