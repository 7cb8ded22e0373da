/*
 * Gathers the names, key formats and limits of tournaments in one place. Many of the values are
 * keys that must match text kept elsewhere, in the configuration or on the device, so changing one
 * here alone breaks the lookup.
 */
namespace Ashmere.Model;

public static class TournamentConstants
{
    /// <summary>What the numbers in the game data are ahead of the indices.</summary>
    public const int AreGedEntriesOneBased = 1;

    /// <summary>
    /// Takes four values in order: 1, 2, 3 and 4 give "T1_2_3_4".
    /// </summary>
    public const string LeaderboardIdFormat = "T{0}_{1}_{2}_{3}";

    /// <summary>Stands for the map region in the keys of tournament missions.</summary>
    public const string TournamentRegionId = "Tournament";

    /// <summary>
    /// Built like the leaderboard id but without the leading T, so the two differ even for equal
    /// values.
    /// </summary>
    public const string AttemptIdFormat = "{0}_{1}_{2}_{3}";
    public const int NumberOfAttemptStages = 3;
    public const int LeaderboardRequestMaximumSize = 200;

    // Rows of the configuration.
    public const string LeaderboardRequestSizeConfigId = "Tournament.Leaderboard.Request.Size";
    public const string LeaderboardRequestRetriesConfigId = "Tournament.Leaderboard.Request.Retries";
    public const string LeaderboardRequestTryLifespanConfigId = "Tournament.Leaderboard.Request.TryLifespan";
    public const string LeaderboardRequestRoundEndInterval = "Tournament.Leaderboard.Request.RoundEndInterval";
    public const string LeaderboardResponseLifespanConfigId = "Tournament.Leaderboard.Response.Lifespan";
    public const string ShowScoreMultiplierTooltipEveryRoundConfigId = "Tournament.ScoreMultiplier.Tooltip.OpenEveryRound";
    public const string TicketShopTab = "Tournament.Ticket.Shop.Tab";
    public const string TicketShopSection = "Tournament.Ticket.Shop.Section";

    public const string CombatDefaultBackgroundName = "DefaultTournamentLocationBackground";

    // Preferences of the device.
    public const string LastRoundViewedPreferenceId = "Tournament.LastRoundViewed";
    /// <summary>
    /// With a changed key, the value already stored on a device under the old one would no longer
    /// be found.
    /// </summary>
    public const string LastRoundHighscoreWasAchievedPreferenceId = "Tournament.LastRoundHighscoreWasAchieved";
}
