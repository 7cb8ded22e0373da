namespace Ashmere.Model;

/// <summary>The player's own part in the guild's quest boards.</summary>
public sealed class QuestBoardStatus
{
    public string? CurrentQuestBoardId;
    public long CurrentQuestBoardStartTime;
    public int CurrentBoardTier;

    /// <summary>Kept for old saves.</summary>
    public QuestBoardLevelStatus[]? Boards;

    public bool IsQuestInfoShown;

    /// <summary>What was claimed on each board that the player played recently.</summary>
    public List<CompetitionBoard>? CompetitionBoards = [];
}
