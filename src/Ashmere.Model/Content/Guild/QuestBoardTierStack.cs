namespace Ashmere.Model.Content;

/// <summary>
/// One tier of the guild quest boards. A tier is looked up by Tier; a tier with no row is an error of the guild quest
/// model.
/// </summary>
public sealed class QuestBoardTierStack : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public int Tier { get; set; }

    /// <summary>Carried for tools; no rule reads them.</summary>
    public string EmblemId { get; set; } = null!;
    public string LocalizationId { get; set; } = null!;
    public int SingleBoardCompletionsToRemain { get; set; }

    /// <summary>One stack for each board column: the season's BoardColumn n takes entry n − 1.</summary>
    public List<QuestBoardTierStack_Stack> Stack { get; set; } = null!;
}
