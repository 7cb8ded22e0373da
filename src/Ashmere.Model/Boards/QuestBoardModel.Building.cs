namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>How boards are made from the game data.</summary>
public sealed partial class QuestBoardModel
{
    public const string TutorialSeasonId = "TutorialSeason";

    private const int TutorialMinutes = 35204;

    /// <summary>The week that runs, also after its boards have ended. For a clock that was set back before all weeks, the first.</summary>
    public static QuestStackSchedule? GetCurrentCompetitionScheduleFromGed(Ged ged, long currentTimeMs, bool isTutorialBoard) =>
        isTutorialBoard
            ? new QuestStackSchedule
            {
                Active = true,
                Id = "",
                StartTime = currentTimeMs,
                PlayDuration = TutorialMinutes,
                BoardColumn = 1,
                StartTier = 1,
                SeasonId = TutorialSeasonId,
                StoreScoreInGuildModel = true,
            }
            : ged.QuestStackSchedule!.Where(slot => slot.StartTime > 0 && slot.StartTime <= currentTimeMs).MaxBy(slot => slot.StartTime)
                ?? ged.QuestStackSchedule!.MinBy(slot => slot.StartTime);

    public static long GetNextCompetitionBoardStartTime(Ged ged, long currentTimeMs) =>
        ged.QuestStackSchedule!.Select(slot => slot.StartTime).Where(start => start > currentTimeMs).DefaultIfEmpty(long.MaxValue).Min();

    /// <summary>What a tier plays in a column, counted from 1. Columns that the tier doesn't have are its last.</summary>
    public static QuestBoardTierStack_Stack GetStack(int tier, int boardColumn, List<QuestBoardTierStack> tierStacks)
    {
        var stacks = (tierStacks.Find(stack => stack.Tier == tier)
            ?? throw new InvalidOperationException($"Could not find entry for tier {tier} in QuestBoardTierStack!")).Stack;
        return stacks[int.Min(stacks.Count - 1, int.Max(0, boardColumn - 1))];
    }

    /// <summary>A board for a guild of this tier in the week of the schedule.</summary>
    /// <param name="tier">The guild's own tier.</param>
    /// <param name="tierForStack">The tier whose board it plays.</param>
    /// <param name="schedule">The week.</param>
    /// <param name="ged">The game data.</param>
    public static QuestBoardModel CreateCompetitionBoard(int tier, int tierForStack, QuestStackSchedule schedule, Ged ged)
    {
        var stack = GetStack(tierForStack, schedule.BoardColumn, ged.QuestBoardTierStack!);
        var board = new QuestBoardModel
        {
            TierLevel = tier,
            IsCompetitionBoard = true,
            StackIndex = schedule.BoardColumn,
            BoardId = stack.BoardSetId,
            SeasonId = schedule.SeasonId,
            StartedUTC = schedule.StartTime,
            NextStartUTC = GetNextCompetitionBoardStartTime(ged, schedule.StartTime),
            DurationMinutes = schedule.PlayDuration,
            GachaId = stack.GachaName,
            GachaLevels = [stack.GachaLevel1st, stack.GachaLevel2nd, stack.GachaLevel3rd],
            BecameCompleteTimes = [0, 0, 0],
            BoardAmount = BoardsOfATier,
            BoardDescription = $"Tier {tier}",
            LeaderboardId = QuestHelpers.GetGlobalLeaderboardId(schedule),
            ScoreAdditionPerTaskPercentComplete = stack.ScoreAdditionPerTaskPercentComplete,
            ScoreAdditionPerRewardTaskComplete = stack.ScoreAdditionPerRewardTaskComplete,
            ScoreAdditionPerTierComplete = stack.ScoreAdditionPerTierComplete,
            StoreScoreInModel = schedule.StoreScoreInGuildModel,
        };
        var squares = ged.QuestBoardTask!.Where(task => task.BoardId == stack.BoardSetId)
            .Select((task, index) => CreateTask(task, ged.GuildQuest!.Find(quest => quest.Id == task.QuestId), index));
        board.SetTasks(squares);
        return board;
    }

    /// <summary>Takes a newer version of a square, unless it is done. What was done of it on this board begins anew.</summary>
    public void UpdateTask(QuestBoardTask updated, GuildQuest? quest)
    {
        // Other boards have squares of the same name.
        if (CurrentTasks.Find(task => task.TaskDefinition.BoardId == updated.BoardId && task.TaskDefinition.SquareId == updated.SquareId) is not { } old
            || old.TaskDefinition.Revision >= updated.Revision
            || IsComplete(old, BoardIndex))
            return;
        var task = CreateTask(updated, quest, old.Id);
        // The boards before this one stay done, and give what they promised.
        task.BecameCompleteTimes = old.BecameCompleteTimes ?? task.BecameCompleteTimes;
        task.TaskDefinition.Board = [.. old.TaskDefinition.Board.Take(BoardIndex), .. task.TaskDefinition.Board.Skip(BoardIndex)];
        SetTasks(CurrentTasks.Where(other => other != old).Append(task));
        foreach (var participant in Participants)
            participant.BoardProgress[BoardIndex].progress[old.Id] = 0;
    }

    private static QuestBoardRunningTask CreateTask(QuestBoardTask square, GuildQuest? quest, int index)
    {
        var definition = QuestBoardTaskSnapshot.FromQuestBoardTask(square);
        definition.Board = square.Board.ConvertAll(QuestBoardTask_BoardSnapshot.FromQuestBoardTaskBoard);
        return new QuestBoardRunningTask
        {
            Id = index,
            TaskDefinition = definition,
            QuestDefinition = quest == null ? null : GuildQuestSnapshot.FromGuildQuest(quest),
            BecameCompleteTimes = new long[BoardsOfATier],
        };
    }

    /// <summary>The order decides what an event reaches first, so it must be the same on every machine.</summary>
    private void SetTasks(IEnumerable<QuestBoardRunningTask> tasks) =>
        CurrentTasks = [.. tasks.OrderBy(task => task.TaskDefinition.SquareId, StringComparer.Ordinal)];
}
