/*
 * Writes facts about tournaments as named fields into the analytics of the manager passed in. The
 * methods keep no state and do not call each other; a caller combines those it needs, as
 * SetTournamentLoadoutCommand does with path, multiplier and composition. Division, round and rank
 * are counted from 0 in the code but reported from 1.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;
using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.Math;

public static class TournamentAnalytics
{
    /// <param name="groupId">-1 for the group in which the player is.</param>
    public static void RecordTournamentPath(
        IAnalyticsManager analyticsManager,
        int tournamentIndex,
        int tournamentDivisionIndex,
        int tournamentDivisionRoundIndex,
        PlayerModel player,
        int groupId)
    {
        var analytics = analyticsManager.Analytics;
        // Index 0 is reported as 1, and likewise for the division and round below.
        analytics.RecordField("tournament_id", tournamentIndex + 1);
        analytics.RecordField("tournament_division", tournamentDivisionIndex + 1);
        analytics.RecordField("tournament_round", tournamentDivisionRoundIndex + 1);
        // A given group is kept. If the player has no entry or no progress in this tournament, the
        // -1 stays.
        if (groupId == -1 && player.Tournament.Data.GetValueOrDefault(tournamentIndex)?.Progress is { } progress)
            groupId = progress.Path.DivisionRoundGroupIndex;
        // A negative group leaves the field out. Unlike the fields above, the group is written
        // without adding 1.
        if (groupId >= 0)
            analytics.RecordField("tournament_group", groupId);
    }

    /// <summary>
    /// Either id may be null and is passed on as it is.
    /// </summary>
    public static void RecordTournamentStageLoadout(
        IAnalyticsManager analyticsManager, string? companionId, string? weaponId)
    {
        analyticsManager.Analytics.RecordField("tournament_companion_id", companionId);
        analyticsManager.Analytics.RecordField("tournament_weapon_id", weaponId);
    }

    /// <summary>
    /// The fixed-point value is converted to double for the field.
    /// </summary>
    public static void RecordTournamentLoadoutMultiplier(IAnalyticsManager analyticsManager, FixedPoint multiplier) =>
        analyticsManager.Analytics.RecordField("tournament_loadout_multiplier", (double)multiplier);

    /// <summary>
    /// The loadout comes as finished text; SetTournamentLoadoutCommand makes it with ToCSVString.
    /// </summary>
    public static void RecordTournamentLoadoutComposition(IAnalyticsManager analyticsManager, string loadoutComposition) =>
        analyticsManager.Analytics.RecordField("tournament_loadout", loadoutComposition);

    /// <summary>
    /// Reads the values that the combat model has gathered, so call it when the counts to be
    /// reported are complete.
    /// </summary>
    public static void RecordTournamentCombatDetails(IAnalyticsManager analyticsManager, CombatModel combat)
    {
        var analytics = analyticsManager.Analytics;
        analytics.RecordField("highest_combat_multiplier", (double)combat.MaxMultiplier);
        analytics.RecordField("tournament_combat_stage_headshots", combat.HeadshotsCount);
        analytics.RecordField("tournament_combat_stage_throwables", combat.ThrowablesUsed);
    }

    /// <summary>
    /// The score of a single attempt; the best score has its own field in
    /// RecordTournamentRoundPromotion.
    /// </summary>
    public static void RecordTournamentAttemptScore(IAnalyticsManager analyticsManager, int attemptScore) =>
        analyticsManager.Analytics.RecordField("tournament_attempt_score", attemptScore);

    /// <param name="rank">From 0; below 0 without one.</param>
    public static void RecordTournamentRoundPromotion(
        IAnalyticsManager analyticsManager, int roundScore, int rank, bool wasPromoted, int maxPromotionsPerGroup)
    {
        var analytics = analyticsManager.Analytics;
        analytics.RecordField("tournament_best_attempt_score", roundScore);
        // Rank 0 is reported as 1, and -1 leaves the field out, while the promotion fields are
        // written either way.
        if (rank >= 0)
            analytics.RecordField("tournament_rank", rank + 1);
        analytics.RecordField("tournament_promoted", wasPromoted);
        analytics.RecordField("tournament_promotions", maxPromotionsPerGroup);
    }
}
