namespace Ashmere.GuildQuest;

using System.Globalization;

/// <summary>How far the board is, and what of it the player can have. Without a board there is nothing.</summary>
public sealed partial class GuildQuestController
{
    public bool IsMember => GuildQuest?.GetParticipantById(Pipeline.PublicId) != null;

    /// <summary>How many rewards wait for the player.</summary>
    public int ClaimableCount
    {
        get
        {
            if (GuildQuest is not { } board || !IsMember)
                return 0;
            var count = 0;
            for (var index = 0; index < board.BoardAmount; index++)
            {
                foreach (var task in board.CurrentTasks)
                    count += board.IsComplete(task, index) && !HasCollected(task, index) ? 1 : 0;
                count += !HasCollected(index) && board.IsBoardComplete(index) && !IsBoardRewardNotAvailableForJoiningPlayer(index) ? 1 : 0;
            }

            return count;
        }
    }

    /// <summary>The player looks at the board, which may be new to him.</summary>
    public void TriggerTutorialIfNecessary(int currentBoardIndex)
    {
        var story = StoryManager.Instance;
        if (story.IsGuildBoardTasksTutorialAvailable(this))
            story.Event(GameEvent.GuildBoardTutorialConditionsMet, null);
        else if (story.IsGuildBoardProgressTutorialAvailable(this, currentBoardIndex))
            story.Event(GameEvent.GuildBoardProgressTutorialConditionsMet, null);
    }

    public bool IsRunning() => GuildQuest?.IsRunning(Pipeline.Time) == true;
    public bool IsCompleted(QuestBoardRunningTask task, int boardIndex) => GuildQuest?.IsComplete(task, boardIndex) == true;
    public bool IsCompleted(int boardIndex) => GuildQuest?.IsBoardComplete(boardIndex) == true;

    /// <summary>Also when there is nothing in it for him.</summary>
    public bool HasCollected(QuestBoardRunningTask task, int boardIndex) => HasClaimed(task, boardIndex) || IsNotAvailableForJoiningPlayer(task, boardIndex);

    public bool HasCollected(int boardIndex) => GuildQuest is { } board
        && (board.HasCollected(Pipeline.PublicId, boardIndex)
            || Player.QuestBoardStatus.HasClaimedQuestBoard(board.BoardId, boardIndex, board.StartedUTC, board.TierLevel));

    public bool HasCollectedRewardTasks(int boardIndex) =>
        GuildQuest?.CurrentTasks.TrueForAll(task => !task.IsRewardTask || HasCollected(task, boardIndex)) == true;

    /// <summary>Whether the square was done before the player came.</summary>
    public bool IsNotAvailableForJoiningPlayer(QuestBoardRunningTask task, int boardIndex) =>
        GuildQuest is { } board && task.BecameCompleteTimes != null
        && (task.IsRewardTask && board.IsComplete(task, boardIndex)
            ? board.GetNeededTasksForCompletion(task).TrueForAll(needed => IsNotAvailableForJoiningPlayer(needed, boardIndex))
            : WasBeforeJoining(task.GetCompletionTime(boardIndex)));

    public bool IsBoardRewardNotAvailableForJoiningPlayer(int boardIndex) =>
        GuildQuest is { BecameCompleteTimes: { Count: > 0 } times } && WasBeforeJoining(times[boardIndex]);

    /// <summary>A square of the board waits for the player to take what it brings.</summary>
    public bool HasAnyTaskClaimingPending() => GuildQuest is { } board && IsMember && !HasCollected(board.BoardIndex)
        && board.CurrentTasks.Exists(task => board.IsComplete(task, board.BoardIndex) && !HasClaimed(task, board.BoardIndex));

    public List<QuestBoardRunningTask> GetAllUnfinishedTasksOnCurrentBoard() => GuildQuest?.GetAllUnfinishedTasksOnCurrentBoard() ?? [];

    public List<QuestBoardRunningTask> GetTasksNeededForCompletion(QuestBoardRunningTask task) => GuildQuest?.GetNeededTasksForCompletion(task) ?? [];

    public float CompletedAmount(QuestBoardRunningTask task, int boardIndex) => GetShare(task, boardIndex, GetAmount(task, boardIndex));
    public string CompletedText(QuestBoardRunningTask task, int boardIndex) => GetProgressText(task, boardIndex, GetAmount(task, boardIndex));
    public float CompletedAmountSolo(QuestBoardRunningTask task, int boardIndex) => CompletedAmountSolo(task, boardIndex, Pipeline.PublicId);

    public float CompletedAmountSolo(QuestBoardRunningTask task, int boardIndex, Guid playerId) =>
        GetShare(task, boardIndex, GuildQuest?.GetCompletionAmountSolo(playerId, task, boardIndex));

    /// <summary>The player's part in it. What others did at the first board of all, before he came, is noted for him too.</summary>
    public int GetOwnAmount(QuestBoardRunningTask task, int boardIndex) =>
        GuildQuest is not { } board || (board.IsFakeBoard && board.GetCompletionAmountBestPlayerId(task, boardIndex) != Pipeline.PublicId)
            ? 0 : board.GetCompletionAmountSolo(Pipeline.PublicId, task, boardIndex);

    public float CompletedAmountGroup(QuestBoardRunningTask task, int boardIndex) => GetShare(task, boardIndex, GuildQuest?.GetCompletionAmountGroup(task, boardIndex));

    public string CompletedTextSolo(QuestBoardRunningTask task, int boardIndex) =>
        GetProgressText(task, boardIndex, GuildQuest?.GetCompletionAmountSolo(Pipeline.PublicId, task, boardIndex));

    public string CompletedTextGroup(QuestBoardRunningTask task, int boardIndex) =>
        GetProgressText(task, boardIndex, GuildQuest?.GetCompletionAmountGroup(task, boardIndex));

    public float CompletedAmountBest(QuestBoardRunningTask task, int boardIndex) => GetShare(task, boardIndex, GuildQuest?.GetCompletionAmountBest(task, boardIndex));

    public string CompletedTextBest(QuestBoardRunningTask task, int boardIndex) =>
        GetProgressText(task, boardIndex, GuildQuest?.GetCompletionAmountBest(task, boardIndex));

    public float CompletedAmountBestOrSecond(QuestBoardRunningTask task, int boardIndex) =>
        GetShare(task, boardIndex, GuildQuest?.GetCompletionAmountBestOrSecond(task, boardIndex, Pipeline.PublicId));

    public string CompletedTextBestOrSecond(QuestBoardRunningTask task, int boardIndex) =>
        GetProgressText(task, boardIndex, GuildQuest?.GetCompletionAmountBestOrSecond(task, boardIndex, Pipeline.PublicId));

    public Guid CompletionAmountBestPlayerId(QuestBoardRunningTask task, int boardIndex) =>
        GuildQuest == null || task.IsRewardTask ? Guid.Empty : GuildQuest.GetCompletionAmountBestPlayerId(task, boardIndex);

    public Guid CompletionAmountBestOrSecondPlayerId(QuestBoardRunningTask task, int boardIndex) =>
        GuildQuest == null || task.IsRewardTask ? Guid.Empty : GuildQuest.GetCompletionAmountBestOrSecondPlayerId(task, boardIndex, Pipeline.PublicId);

    /// <summary>The share of its squares that are done, with the chests.</summary>
    public float GetBoardCompletionAmount(int boardIndex) =>
        GuildQuest is { CurrentTasks.Count: > 0 } board ? board.CurrentTasks.Count(task => board.IsComplete(task, boardIndex)) / (float)board.CurrentTasks.Count : 0;

    private static int GetCount(QuestBoardRunningTask task, int boardIndex) => task.TaskDefinition.Board[boardIndex].Count;

    private static float GetShare(QuestBoardRunningTask task, int boardIndex, int? amount) =>
        amount == null || task.IsRewardTask ? 0 : float.Min(amount.Value / (float)GetCount(task, boardIndex), 1);

    private static string GetProgressText(QuestBoardRunningTask task, int boardIndex, int? amount)
    {
        if (amount == null || task.IsRewardTask)
            return "";
        var count = GetCount(task, boardIndex);
        return string.Create(CultureInfo.InvariantCulture, $"{int.Min(amount.Value, count)}/{count}");
    }

    private int? GetAmount(QuestBoardRunningTask task, int boardIndex) => task.IsSoloTask
        ? GuildQuest?.GetCompletionAmountSolo(Pipeline.PublicId, task, boardIndex)
        : GuildQuest?.GetCompletionAmountGroup(task, boardIndex);

    /// <summary>By the board's memory or by the player's own.</summary>
    private bool HasClaimed(QuestBoardRunningTask task, int boardIndex) => GuildQuest is { } board
        && (board.HasCollected(Pipeline.PublicId, task, boardIndex)
            || Player.QuestBoardStatus.HasClaimedQuestBoardTask(task.Id, board.BoardId, boardIndex, board.StartedUTC, board.TierLevel));

    private bool WasBeforeJoining(long time) => time > 0 && time < Player.CurrentGuildJoinTimestamp;
}
