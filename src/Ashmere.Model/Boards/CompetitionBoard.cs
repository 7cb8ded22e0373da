namespace Ashmere.Model;

/// <summary>What a player claimed on one board. Id, start and tier together name the board.</summary>
public sealed class CompetitionBoard
{
    public string? BoardId;
    public long BoardStartedTime;
    public int TierLevel;
    public QuestBoardLevelStatus[]? LevelStatus;
}
