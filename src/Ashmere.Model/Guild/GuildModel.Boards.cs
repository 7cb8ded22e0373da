namespace Ashmere.Model;

using System.Globalization;
using Korvane.Sdk.ModelFramework;

/// <summary>The guild's quest boards, tiers and seasons, and the rally flags.</summary>
public sealed partial class GuildModel
{
    /// <summary>Stored with the fields, so that a tier below 1 is read back as 1.</summary>
    public int SanitizedGuildQuestTierLevel
    {
        get => int.Max(1, GuildQuestTierLevel);
        set => GuildQuestTierLevel = int.Max(1, value);
    }

    /// <summary>Empty while the guild has none.</summary>
    public Guid GuildQuestBoardForCurrentTier => GetBoardSharedModelIdForTier(SanitizedGuildQuestTierLevel, GuildQuestStartedTime);

    /// <summary>Of the whole season.</summary>
    public int Score => AccumulatedScoreForPreviousWeeksOfCurrentSeason + GuildQuestTierBoards.Sum(board => board.AccumulatedScore);

    /// <summary>
    /// Whether the guild plays the week that began then, or a later one. One that lies days ahead was begun by a wrong clock.
    /// </summary>
    public bool HasWeek(long start, long time) =>
        start == GuildQuestStartedTime
        || (start < GuildQuestStartedTime && GuildQuestStartedTime < time + TimeSpan.MillisecondsPerDay);

    /// <summary>Leaves the guild without boards, until the next ones are made.</summary>
    public void EndWeek()
    {
        OtherWeeks.Put($"{GuildQuestStartedTime}", new GuildWeek
        {
            Boards = GuildQuestTierBoards,
            Tier = SanitizedGuildQuestTierLevel,
            CompletedBoards = GuildQuestCompletedBoards,
            SeasonId = CurrentSeasonId,
            SeasonStartedTime = SeasonStartedTime,
            SeasonRewardName = CurrentSeasonRewardName,
            SeasonRewardLevel = CurrentSeasonRewardLevel,
            ScoreOfPreviousWeeks = AccumulatedScoreForPreviousWeeksOfCurrentSeason,
            LatestKnownScore = LatestKnownScore,
            PreviousSeasonId = PreviousSeasonId,
            PreviousSeasonScore = PreviousSeasonScore,
        });
        GuildQuestTierBoards = [];
    }

    /// <summary>The latest week until then that the guild has played, if a wrong clock has taken it away from there; else null.</summary>
    public long? FindOtherWeek(long start) => OtherWeeks.Things.Keys.Select(key => long.Parse(key, CultureInfo.InvariantCulture))
        .Where(other => other == start || (GuildQuestStartedTime < other && other < start)).Max(other => (long?)other);

    /// <summary>Takes the guild to a week that a wrong clock has ended, or begun too early.</summary>
    public void ResumeWeek(long start, long seasonEndTime)
    {
        var week = OtherWeeks.Take($"{start}")!;
        if (GuildQuestStartedTime < start)
            AddWhatWasReached(week, seasonEndTime);
        EndWeek();
        GuildQuestStartedTime = start;
        GuildQuestTierBoards = week.Boards;
        SanitizedGuildQuestTierLevel = week.Tier;
        GuildQuestCompletedBoards = week.CompletedBoards;
        CurrentSeasonId = week.SeasonId;
        SeasonStartedTime = week.SeasonStartedTime;
        CurrentSeasonRewardName = week.SeasonRewardName;
        CurrentSeasonRewardLevel = week.SeasonRewardLevel;
        AccumulatedScoreForPreviousWeeksOfCurrentSeason = week.ScoreOfPreviousWeeks;
        LatestKnownScore = week.LatestKnownScore;
        PreviousSeasonId = week.PreviousSeasonId;
        PreviousSeasonScore = week.PreviousSeasonScore;
    }

    /// <summary>Empty when that tier has no board in the week that began then.</summary>
    public Guid GetBoardSharedModelIdForTier(int tier, long boardStartedTime) =>
        boardStartedTime == GuildQuestStartedTime
            ? GuildQuestTierBoards.Find(board => board.TierLevel == tier)?.BoardSharedModelId ?? Guid.Empty
            : Guid.Empty;

    public void SetQuestBoardForCurrentTier(
        Guid boardId, long seasonStartedTime, string? seasonEndRewardName, int seasonEndRewardLevel, string? seasonId)
    {
        var tier = SanitizedGuildQuestTierLevel;
        if (GuildQuestTierBoards.Find(board => board.TierLevel == tier) is not { } board)
            GuildQuestTierBoards.Add(board = new GuildQuestTierBoard { TierLevel = tier });
        board.BoardSharedModelId = boardId;
        CurrentSeasonId = seasonId;
        CurrentSeasonRewardName = seasonEndRewardName;
        CurrentSeasonRewardLevel = seasonEndRewardLevel;
        if (seasonStartedTime != 0)
            SeasonStartedTime = seasonStartedTime;
    }

    /// <summary>Has the sender's game make a board for the guild's tier.</summary>
    public void GrantBoard(SharedCommandContext context) =>
        context.SendTrustedCommand(
            new CreateQuestBoardTrustedCommand { Tier = SanitizedGuildQuestTierLevel, GuildId = context.SharedModelId }, false);

    /// <summary>Rewards the members for the season that ended, and begins again from below.</summary>
    public void BeginSeason(string seasonId, long startTime, long previousSeasonEndTime)
    {
        AddPendingSeasonEndRewards(previousSeasonEndTime, -1);
        PreviousSeasonId = CurrentSeasonId;
        CurrentSeasonId = seasonId;
        SeasonStartedTime = startTime;
        SanitizedGuildQuestTierLevel = 1;
        GuildQuestCompletedBoards = 0;
        PreviousSeasonScore = int.Max(LatestKnownScore, Score);
        LatestKnownScore = 0;
        AccumulatedScoreForPreviousWeeksOfCurrentSeason = 0;
    }

    /// <summary>A guild that finished less than two boards of a week falls by one.</summary>
    public int GetTierForNextSchedule() =>
        GuildQuestCompletedBoards > 1 ? SanitizedGuildQuestTierLevel : int.Max(1, SanitizedGuildQuestTierLevel - 1);

    /// <summary>
    /// Grants the running season's reward once, to all who joined before its end. If a clock that was ahead has granted it too
    /// early, whoever hasn't fetched it yet gets what the guild has reached since.
    /// </summary>
    /// <param name="seasonEndTime">When the season ended.</param>
    /// <param name="rewardTierLevel">The tier to reward; 0 or less for the guild's own.</param>
    public void AddPendingSeasonEndRewards(long seasonEndTime, int rewardTierLevel)
    {
        if (string.IsNullOrEmpty(CurrentSeasonId))
            return;
        var tier = rewardTierLevel > 0 ? rewardTierLevel : SanitizedGuildQuestTierLevel;
        if (PendingRewardsLastAddedForSeason >= SeasonStartedTime)
        {
            foreach (var reward in PendingSeasonEndRewards.Values)
                if (reward.SeasonId == CurrentSeasonId && reward.TierLevel < tier)
                    (reward.TierLevel, reward.GachaName, reward.GachaLevel) = (tier, CurrentSeasonRewardName, CurrentSeasonRewardLevel);
            return;
        }

        PendingSeasonEndRewards.Clear();
        foreach (var id in Members.Keys.Where(id => !JoinTimes.TryGetValue(id, out var time) || time <= seasonEndTime))
            PendingSeasonEndRewards[id] = new QuestSeasonEndReward
            {
                GachaName = CurrentSeasonRewardName,
                GachaLevel = CurrentSeasonRewardLevel,
                TierLevel = tier,
                SeasonId = CurrentSeasonId,
            };
        PendingRewardsLastAddedForSeason = SeasonStartedTime;
    }

    public bool TryConsumePendingSeasonEndReward(Guid playerId, out QuestSeasonEndReward? reward) =>
        PendingSeasonEndRewards.Remove(playerId, out reward);

    public void ClearPendingSeasonEndRewards() => PendingSeasonEndRewards.Clear();

    /// <summary>For a week that a clock which was ahead began before the guild had come so far.</summary>
    private void AddWhatWasReached(GuildWeek week, long seasonEndTime)
    {
        if (week.SeasonId != CurrentSeasonId)
        {
            AddPendingSeasonEndRewards(seasonEndTime, -1);
            return;
        }

        week.ScoreOfPreviousWeeks = int.Max(week.ScoreOfPreviousWeeks, Score);
        if (week.Tier < SanitizedGuildQuestTierLevel)
            (week.Tier, week.SeasonRewardName, week.SeasonRewardLevel) = (SanitizedGuildQuestTierLevel, CurrentSeasonRewardName, CurrentSeasonRewardLevel);
    }

    public string GetNextRallyFlagId() => $"{++RollingRallyFlagId}";

    public void AddRallyFlag(RallyFlagModel flag)
    {
        if (!RallyFlags.Contains(flag))
            RallyFlags.Add(flag);
    }

    public void RemoveRallyFlag(string rallyFlagId)
    {
        var index = RallyFlags.FindIndex(flag => flag.Id == rallyFlagId);
        if (index >= 0)
            RallyFlags.RemoveAt(index);
    }

    public void AddVisitorForRallyFlag(string rallyFlagId, Guid visitorId) =>
        RallyFlags.Find(flag => flag.Id == rallyFlagId)?.AddVisitor(visitorId);

    public void RemoveVisitorFromRallyFlag(string rallyFlagId, Guid visitorId) =>
        RallyFlags.Find(flag => flag.Id == rallyFlagId)?.RemoveVisitor(visitorId);
}
