namespace Ashmere.Model.Content;

/// <summary>A task of the tutorial quest board that a tutorial member has already done.</summary>
public sealed class TutorialQuestBoardStatus : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public string SquareId { get; set; } = null!;

    /// <summary>The task's row and column on the board.</summary>
    public int RowId { get; set; }
    public int ColumnId { get; set; }

    /// <summary>
    /// The TutorialGuildMembers row id of the member credited with the task; empty = the row is skipped.
    /// </summary>
    public string AssignedHeroId { get; set; } = null!;
}
