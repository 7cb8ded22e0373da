namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>Reads the calendar of the guilds' boards, and the ladder of their tiers.</summary>
public static class QuestHelpers
{
    private const string Leaderboard = "QuestBoard.Global.";

    public static string GetCurrentSeasonId(Ged ged, long time) => GetSchedule(ged, time).SeasonId;

    /// <summary>Null between two seasons, and for a clock that was set back before all of them.</summary>
    public static string? GetRunningSeasonId(Ged ged, long time) =>
        GetCurrentSeasonStartTime(ged, time) <= time && time < GetCurrentSeasonEndTime(ged, time) ? GetCurrentSeasonId(ged, time) : null;

    /// <summary>Empty when no season follows.</summary>
    public static string GetNextSeasonId(Ged ged, long time) => GetSeasonId(ged, GetNextSeasonStartTime(ged, time));

    /// <summary>Empty in the first season.</summary>
    public static string GetPreviousSeasonId(Ged ged, long time) => GetSeasonId(ged, GetPreviousSeasonStartTime(ged, time));

    public static long GetCurrentSeasonStartTime(Ged ged, long time) =>
        GetSlots(ged, GetCurrentSeasonId(ged, time)).FirstOrDefault()?.StartTime ?? 0;

    public static long GetCurrentSeasonEndTime(Ged ged, long time) => GetSeasonEndTime(GetCurrentSeasonId(ged, time), ged);

    /// <summary>0 for an unknown season.</summary>
    public static long GetSeasonEndTime(string? seasonId, Ged ged) =>
        GetSlots(ged, seasonId).LastOrDefault() is { } last ? last.StartTime + last.PlayDuration * TimeSpan.MillisecondsPerMinute : 0;

    /// <summary>0 when no season follows.</summary>
    public static long GetNextSeasonStartTime(Ged ged, long time) =>
        GetStartsOfOtherSeasons(ged, time).Where(start => start > time).DefaultIfEmpty().Min();

    /// <summary>When the last week before this season began; 0 when there was none.</summary>
    public static long GetPreviousSeasonStartTime(Ged ged, long time) =>
        GetStartsOfOtherSeasons(ged, time).Where(start => start < time).DefaultIfEmpty().Max();

    /// <summary>Empty without a season.</summary>
    public static string GetGlobalLeaderboardId(string? seasonId) => string.IsNullOrEmpty(seasonId) ? "" : Leaderboard + seasonId;

    public static string GetGlobalLeaderboardId(QuestStackSchedule? schedule) => GetGlobalLeaderboardId(schedule?.SeasonId);

    public static string GetPreviousSeasonLeaderboardId(Ged ged, long time) => GetGlobalLeaderboardId(GetPreviousSeasonId(ged, time));

    public static int GetSeasonBoardCount(Ged ged, string seasonId) => GetSlots(ged, seasonId).Count;

    /// <summary>Which week of its season began then, counted from 0.</summary>
    public static int GetSeasonBoardIndex(Ged ged, long startTime, string seasonId) =>
        int.Max(0, GetSlots(ged, seasonId).FindIndex(slot => slot.StartTime == startTime));

    /// <summary>Null when there is no such tier.</summary>
    public static QuestBoardTierStack_Stack? GetCurrentStack(long time, Ged ged, int tier) =>
        ged.QuestBoardTierStack!.Exists(stack => stack.Tier == tier)
            ? QuestBoardModel.GetStack(tier, GetSchedule(ged, time).BoardColumn, ged.QuestBoardTierStack) : null;

    /// <summary>Null when the game data have no such reward.</summary>
    public static Gacha? GetBoardGacha(long time, Ged ged, int boardIndex, int tier)
    {
        var stack = GetCurrentStack(time, ged, tier)!;
        var level = boardIndex switch { 1 => stack.GachaLevel2nd, 2 => stack.GachaLevel3rd, _ => stack.GachaLevel1st };
        return ged.FindGacha(stack.GachaName, level);
    }

    /// <inheritdoc cref="GetBoardGacha"/>
    public static Gacha? GetBoardSeasonEndGacha(long time, Ged ged, int tier)
    {
        var stack = GetCurrentStack(time, ged, tier)!;
        return ged.FindGacha(stack.SeasonEndGachaName, stack.SeasonEndGachaLevel);
    }

    /// <summary>Of those that have a board now; the tutorial's doesn't count.</summary>
    public static int GetHighestTier(Ged ged, long time)
    {
        var tutorialTier = ged.All<TutorialGuildDetails>()[0].ActiveTutorialBoardTier;
        var column = GetSchedule(ged, time).BoardColumn;
        return ged.QuestBoardTierStack!
            .Where(stack => stack.Tier != tutorialTier
                && !string.IsNullOrEmpty(QuestBoardModel.GetStack(stack.Tier, column, ged.QuestBoardTierStack!).BoardSetId))
            .Select(stack => stack.Tier).DefaultIfEmpty().Max();
    }

    /// <summary>A guild above all tiers that have a board plays the highest of these.</summary>
    public static int GetClampedTier(int tier, Ged ged, long time) => int.Min(tier, GetHighestTier(ged, time));

    public static int GetClampedTier(QuestBoardModel board, Ged ged, long time) =>
        board.IsFakeBoard ? ged.All<TutorialGuildDetails>()[0].ActiveTutorialBoardTier : GetClampedTier(board.TierLevel, ged, time);

    public static int GetClampedBoardTier(GuildModel guild, Ged ged, long time) =>
        GetClampedTier(guild.SanitizedGuildQuestTierLevel, ged, time);

    /// <summary>
    /// The board that the player should see: the one he played last, for a new member the guild's present one, and for
    /// all others the week's first.
    /// </summary>
    public static Guid GetFirstUnclaimedBoardForPlayer(GuildModel guild, PlayerModel player, Guid playerId, long time)
    {
        var status = player.QuestBoardStatus;
        var last = guild.GetBoardSharedModelIdForTier(status.CurrentBoardTier, status.CurrentQuestBoardStartTime);
        if (last != Guid.Empty)
            return last;
        return guild.GuildQuestStartedTime < guild.JoinTimes.GetValueOrDefault(playerId)
            ? guild.GuildQuestBoardForCurrentTier
            : guild.GuildQuestTierBoards.MinBy(board => board.TierLevel)?.BoardSharedModelId ?? Guid.Empty;
    }

    public static string GetTierTitleLocalizationId(QuestBoardTierStack_Stack? stack) => stack?.LocalizationIdForStack ?? "";

    private static string GetSeasonId(Ged ged, long start) => start == 0 ? "" : GetCurrentSeasonId(ged, start);

    private static QuestStackSchedule GetSchedule(Ged ged, long time) => QuestBoardModel.GetCurrentCompetitionScheduleFromGed(ged, time, false)!;

    /// <summary>In the order of their starts.</summary>
    private static List<QuestStackSchedule> GetSlots(Ged ged, string? seasonId) =>
        [.. ged.QuestStackSchedule!.Where(slot => slot.SeasonId == seasonId).OrderBy(slot => slot.StartTime)];

    private static IEnumerable<long> GetStartsOfOtherSeasons(Ged ged, long time)
    {
        var seasonId = GetCurrentSeasonId(ged, time);
        return ged.QuestStackSchedule!.Where(slot => slot.SeasonId != seasonId).Select(slot => slot.StartTime);
    }
}
