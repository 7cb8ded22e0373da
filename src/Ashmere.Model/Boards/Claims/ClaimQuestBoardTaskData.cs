namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>A square whose reward somebody wants.</summary>
public sealed class ClaimQuestBoardTaskData
{
    public int TaskId;
    public string? BoardId;
    public int BoardIndex;
    public long BoardStartTime;
    public int TierLevel;

    /// <summary>Whether the player may ask, as far as his own models know.</summary>
    internal bool CanClaim(ModelCommandContext context, PlayerModel player)
    {
        var problem = !SocialHelpers.AreQuestBoardsEnabled(player, context.GetGed()) ? "Quest boards are not enabled..."
            : IsClaimed(player) ? "Quest already claimed..."
            : null;
        if (problem != null)
            context.VexoContext.LoggingService.Warn(() => problem);
        return problem == null;
    }

    internal bool IsClaimed(PlayerModel player) =>
        player.QuestBoardStatus.HasClaimedQuestBoardTask(TaskId, BoardId, BoardIndex, BoardStartTime, TierLevel);

    internal void Report(ModelCommandContext context)
    {
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("board_id", BoardId);
        analytics.RecordField("board_tier", TierLevel);
        analytics.RecordField("board_index", BoardIndex);
    }

    /// <summary>Takes the sender's reward from the board; null when there is none for him.</summary>
    internal QuestBoardTaskRewardData? TryCollect(QuestBoardModel board, SharedCommandContext context, long playerGuildJoinTimestamp)
    {
        var log = context.VexoContext.LoggingService;
        // The player remembers by all three what he was paid for.
        if (BoardId != board.BoardId || BoardStartTime != board.StartedUTC || TierLevel != board.TierLevel)
        {
            log.Warn(() => $"Boards do not match...{board.BoardId} != {BoardId} OR Times: {board.StartedUTC} != {BoardStartTime}");
            return null;
        }

        // Whoever walked through many guilds would be paid by all of them.
        if (board.GetParticipantById(context.SenderId) is not { IsMember: true })
        {
            log.Warn(() => "Not valid participant...");
            return null;
        }

        var task = board.GetTaskById(TaskId)!;
        if (!board.IsComplete(task, BoardIndex) || board.HasCollected(context.SenderId, task, BoardIndex))
            return null;
        if (task.GetCompletionTime(BoardIndex) is > 0 and var completed && completed < playerGuildJoinTimestamp)
        {
            log.Warn(() => $"timestamp for became complete times is wrong...{playerGuildJoinTimestamp} > {completed} ? True");
            return null;
        }

        board.SetCollected(context.SenderId, task, BoardIndex);
        var square = task.TaskDefinition.Board[BoardIndex];
        return new QuestBoardTaskRewardData
        {
            TaskData = this,
            RewardType = square.RewardType,
            RewardAmount = square.RewardAmount,
            GachaId = task.TaskDefinition.GachaId,
            GachaLevel = square.GachaLevel,
        };
    }
}
