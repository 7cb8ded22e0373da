namespace Ashmere.Model;

using Vexo.Sdk;

/// <summary>
/// What the player claimed on the guild's boards. Boards forget it when somebody builds them anew, so the player
/// remembers too.
/// </summary>
public sealed class QuestBoardStatus
{
    public const long DeleteOldBoardReferencesTime = 30 * TimeSpan.MillisecondsPerDay;

    public string? CurrentQuestBoardId;
    public long CurrentQuestBoardStartTime;
    public int CurrentBoardTier;

    /// <summary>Kept for old saves.</summary>
    public QuestBoardLevelStatus[]? Boards;

    public bool IsQuestInfoShown;

    /// <summary>What was claimed on each board that the player played recently.</summary>
    public List<CompetitionBoard>? CompetitionBoards = [];

    /// <summary>The seasons whose end was rewarded. Whoever changes guilds between them is paid by the first.</summary>
    public List<string> RewardedSeasonIds = [];

    /// <summary>Makes this the current board.</summary>
    public void CheckQuestBoardState(string? boardId, int boardAmount, long boardStartTime, int tier)
    {
        CompetitionBoards ??= [];
        // Whoever joins a guild has its tier before he sees its board, and neighbouring tiers may play the same one.
        if (CurrentQuestBoardId == boardId && CurrentQuestBoardStartTime == boardStartTime && CurrentBoardTier == tier
            && GetBoardStatus(boardId, boardStartTime, tier) != null)
            return;
        CurrentQuestBoardId = boardId;
        CurrentQuestBoardStartTime = boardStartTime;
        CurrentBoardTier = tier;
        IsQuestInfoShown = false;
        CompetitionBoards.Add(new CompetitionBoard
        {
            BoardId = boardId,
            BoardStartedTime = boardStartTime,
            TierLevel = tier,
            LevelStatus = [.. Enumerable.Range(0, boardAmount).Select(_ => new QuestBoardLevelStatus())],
        });
    }

    /// <summary>The player joins a board.</summary>
    public void ResetState(string? boardId, int boardAmount, long boardStartTime, int tier, long timeNow)
    {
        CheckQuestBoardState(boardId, boardAmount, boardStartTime, tier);
        CleanUpOldBoards(timeNow);
    }

    /// <summary>Keeps the latest: a clock that is ahead takes all for old, and once it is right, guilds would pay for them again.</summary>
    public void CleanUpOldBoards(long timeNow) =>
        Aside.FindForgotten(CompetitionBoards ?? [], board => board.BoardStartedTime + DeleteOldBoardReferencesTime, timeNow)
            .ForEach(board => CompetitionBoards!.Remove(board));

    /// <summary>By board index; null when the player never played that board.</summary>
    public QuestBoardLevelStatus[]? GetBoardStatus(string? boardId, long boardStartTime, int tier) => CompetitionBoards?.Find(
        board => board.BoardId == boardId && board.BoardStartedTime == boardStartTime && board.TierLevel == tier)?.LevelStatus;

    public bool HasClaimedQuestBoardTask(int taskId, string? boardId, int boardIndex, long boardStartTime, int tier) =>
        IsCurrent(boardId, boardStartTime)
        && (GetBoardStatus(boardId, boardStartTime, tier)?[boardIndex].CurrentQuestBoardTaskClaimed.Contains(taskId) ?? false);

    public bool HasClaimedQuestBoard(string? boardId, int boardIndex, long boardStartTime, int tier) =>
        IsCurrent(boardId, boardStartTime)
        && (GetBoardStatus(boardId, boardStartTime, tier)?[boardIndex].CurrentQuestBoardClaimed ?? false);

    public void SetClaimedQuestBoardTask(
        int taskId, string? boardId, int boardIndex, int boardAmount, long boardStartTime, int tier, ILoggingService loggingService)
    {
        CheckQuestBoardState(boardId, boardAmount, boardStartTime, tier);
        if (GetBoardStatus(boardId, boardStartTime, tier) is { } status)
            status[boardIndex].CurrentQuestBoardTaskClaimed.Add(taskId);
        else
            loggingService.Error(() => $"Failed to find quest board {boardId} task cannot be claimed");
    }

    public void SetClaimedQuestBoard(
        string? boardId, int boardIndex, int boardAmount, long boardStartTime, int tier, ILoggingService loggingService)
    {
        CheckQuestBoardState(boardId, boardAmount, boardStartTime, tier);
        if (GetBoardStatus(boardId, boardStartTime, tier) is { } status)
            status[boardIndex].CurrentQuestBoardClaimed = true;
        else
            loggingService.Error(() => $"Failed to find quest board {boardId} board cannot be claimed");
    }

    private bool IsCurrent(string? boardId, long boardStartTime) =>
        CurrentQuestBoardId == boardId && CurrentQuestBoardStartTime == boardStartTime;
}
