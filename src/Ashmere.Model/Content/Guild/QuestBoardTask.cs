namespace Ashmere.Model.Content;

/// <summary>
/// One square of a guild quest board. A board of a tier and column takes the tasks whose BoardId equals the BoardSetId
/// of that tier's stack for the column.
/// </summary>
public sealed class QuestBoardTask : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The board set the square belongs to.</summary>
    public string BoardId { get; set; } = null!;

    /// <summary>The square's id on the board.</summary>
    public string SquareId { get; set; } = null!;

    /// <summary>The square's row on the board.</summary>
    public int RowId { get; set; }

    /// <summary>The square's column on the board.</summary>
    public int ColumnId { get; set; }

    /// <summary>The number shown on the square.</summary>
    public int SquareNumber { get; set; }

    /// <summary>
    /// The content revision of the task; a running board whose copy of the task has a lower revision has the task
    /// updated from the content.
    /// </summary>
    public int Revision { get; set; }

    /// <summary>The id of the chest or icon shown for the task.</summary>
    public string ChestTemplate { get; set; } = null!;

    /// <summary>The Name of the task's reward gacha.</summary>
    public string GachaId { get; set; } = null!;

    /// <summary>The Id of the task's GuildQuest row.</summary>
    public string QuestId { get; set; } = null!;

    /// <summary>
    /// The task's targets and rewards on each board of the set: entry i serves the board of index i (0 for the first
    /// board).
    /// </summary>
    public List<QuestBoardTask_Board> Board { get; set; } = null!;
}
