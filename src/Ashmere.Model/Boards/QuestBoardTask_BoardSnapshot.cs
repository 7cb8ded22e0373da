namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>What a square asks and gives on one board index.</summary>
public sealed class QuestBoardTask_BoardSnapshot
{
    public string? Id;
    public bool Active;
    public int GachaLevel;

    /// <summary>How much completes the square.</summary>
    public int Count;

    public int Target;
    public string? CardTag;
    public string? MissionTag;
    public string? EnemyTag;
    public string? BuildingTag;
    public string? RewardType;
    public int RewardAmount;
    public int Threshold;

    public static QuestBoardTask_BoardSnapshot FromQuestBoardTaskBoard(QuestBoardTask_Board board) => new()
    {
        Id = board.Id,
        Active = board.Active,
        GachaLevel = board.GachaLevel,
        Count = board.Count,
        Target = board.Target,
        CardTag = board.CardTag,
        MissionTag = board.MissionTag,
        EnemyTag = board.EnemyTag,
        BuildingTag = board.BuildingTag,
        RewardType = board.RewardType,
        RewardAmount = board.RewardAmount,
        Threshold = board.Threshold,
    };
}
