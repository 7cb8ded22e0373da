namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>A square as the game data had it when the board began. Boards go on unchanged when the game data change.</summary>
public sealed class QuestBoardTaskSnapshot
{
    public bool Active;
    public string? Id;
    public string? BoardId;
    public string? SquareId;
    public int RowId;
    public int ColumnId;
    public int SquareNumber;
    public int Revision;

    /// <summary>Kept for older games. This one shows the chest as it will open.</summary>
    public string? ChestPrefab;

    public string? GachaId;
    public string? QuestId;

    /// <summary>By board index.</summary>
    public List<QuestBoardTask_BoardSnapshot> Board = [];

    /// <summary>All but <see cref="Board"/>.</summary>
    public static QuestBoardTaskSnapshot FromQuestBoardTask(QuestBoardTask task) => new()
    {
        Active = task.Active,
        Id = task.Id,
        BoardId = task.BoardId,
        SquareId = task.SquareId,
        RowId = task.RowId,
        ColumnId = task.ColumnId,
        SquareNumber = task.SquareNumber,
        Revision = task.Revision,
        ChestPrefab = task.ChestTemplate,
        GachaId = task.GachaId,
        QuestId = task.QuestId,
    };
}
