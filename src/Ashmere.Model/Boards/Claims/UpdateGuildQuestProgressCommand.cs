namespace Ashmere.Model;

using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Something that a player did, and that squares of the guild's board may count.</summary>
public sealed class UpdateGuildQuestProgressCommand : SharedCommand
{
    public long Time;
    public Guid PlayerId;
    public Guid GuildId;
    public UpdateQuestProgressData Data = null!;
    public Guid UpdateId;
    public ModelRef<PlayerModel> Player = null!;

    /// <summary>With the next field: 0 when completed boards don't count for the guild's place in search.</summary>
    public long BoardCompletionRegistryLifespan;

    public int BoardCompletionRegistryCapacity;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<QuestBoardModel>(nameof(UpdateGuildQuestProgressCommand)) is not { } board
            || board.GetParticipantById(PlayerId) is not { IsMember: true } participant
            || !board.BelongsTo(GuildId)
            || !board.IsRunning(Time))
            return;
        var data = Data.GetCopy();
        var index = board.BoardIndex;
        var (score, doneBefore) = (0, board.CurrentTasks.Count(task => task.GetCompletionTime(index) > 0));
        // A square may complete the board, and then the rest of the squares count for the next one.
        foreach (var task in board.CurrentTasks)
            if (task.QuestDefinition is { } quest && Data.QuestHooks.Contains(quest.QuestHook!))
                score += Advance(context, board, participant, task, data);

        // Only a square that is done opens chests.
        if (board.CurrentTasks.Count(task => task.GetCompletionTime(index) > 0) > doneBefore)
            score += OpenChests(board, index);

        if (score > 0)
            AddScore(context, board, score);
    }

    /// <summary>Answers what it brings to the guild's score.</summary>
    private int Advance(
        SharedCommandContext context, QuestBoardModel board, GuildQuestParticipant participant, QuestBoardRunningTask task,
        UpdateQuestProgressData data)
    {
        var index = board.BoardIndex;
        if (task.IsRewardTask || task.GetCompletionTime(index) > 0)
            return 0;
        var square = task.TaskDefinition.Board[index];
        var quest = task.QuestDefinition!;
        var progress = participant.BoardProgress[index];
        var shown = task.IsSoloTask ? board.GetCompletionAmountBest(task, index) : board.GetCompletionAmountGroup(task, index);
        var own = task.IsSoloTask ? progress.progress[task.Id] : shown;
        data.Task = new TaskDefinition(quest.QuestHook, square, quest.UniqueMission);
        data.CurrentStatus = new Status
        {
            Count = progress.progress[task.Id],
            Target = square.Count,
            MissionIds = participant.GetMissionIds(task.TaskDefinition.Id, index),
        };
        var steps = QuestProgressEvaluator.AddGetProgressAmount(data, null, null);
        var amount = int.Max(0, int.Min(steps * (data.IsMoreGuildProgressTalentApplied ? 2 : 1), square.Count - own));
        if (amount > 0)
        {
            board.AddProgress(participant, task, amount, index, data.IsMoreGuildProgressTalentApplied);
            if (quest.UniqueMission)
                progress.UsedMissions.Add(new UsedMission { MissionId = data.MissionId, Task = task.TaskDefinition.Id });
        }

        var gain = amount > 0 ? GetPercent(own + amount, square.Count) - GetPercent(shown, square.Count) : 0;
        var score = int.Max(0, gain) * board.ScoreAdditionPerTaskPercentComplete;
        if (int.Max(shown, own + amount) < square.Count)
            return score;
        task.SetCompletionTime(index, board.BoardAmount, Time);
        return score + CompleteBoard(context, board, index);
    }

    private int OpenChests(QuestBoardModel board, int index)
    {
        var score = 0;
        foreach (var chest in board.CurrentTasks)
            if (chest.IsRewardTask && chest.GetCompletionTime(index) == 0 && board.IsComplete(chest, index))
            {
                chest.SetCompletionTime(index, board.BoardAmount, Time);
                score += board.ScoreAdditionPerRewardTaskComplete;
            }
        return score;
    }

    private int CompleteBoard(SharedCommandContext context, QuestBoardModel board, int index)
    {
        if (board.BecameCompleteTimes[index] > 0 || !board.IsBoardComplete(index))
            return 0;
        board.BecameCompleteTimes[index] = Time;
        context.PublishCommand(GuildId, new IncrementGuildCompletedBoardsSharedCommand
        {
            Player = Player,
            Time = Time,
            BoardId = context.SharedModelId,
            BoardTier = board.TierLevel,
            BoardIndex = index,
            BoardCompletionRegistryLifespan = BoardCompletionRegistryLifespan,
            BoardCompletionRegistryCapacity = BoardCompletionRegistryCapacity,
        });
        if (index >= board.BoardAmount - 1)
            return board.ScoreAdditionPerTierComplete;
        if (!board.IsFakeBoard)
            board.BoardIndex = index + 1;
        return 0;
    }

    private void AddScore(SharedCommandContext context, QuestBoardModel board, int score)
    {
        if (board.StoreScoreInModel)
        {
            board.AccumulatedScore += score;
            context.PublishCommand(GuildId, new RefreshBoardScoreToGuildSharedCommand
            {
                BoardId = context.SharedModelId, Score = board.AccumulatedScore, Time = Time,
            });
        }
        else if (!string.IsNullOrEmpty(board.LeaderboardId))
            board.AddLeaderboardUpdateRequest(GuildId, UpdateId, context.SenderId, Time, score);
    }

    private static int GetPercent(int amount, int target) =>
        (int)FixedPoint.Floor(new FixedPoint(amount) * 100 / new FixedPoint(target) * 100 / 100);
}
