namespace Ashmere.Model.Content;

/// <summary>The boards and rewards of one tier in one column.</summary>
public sealed class QuestBoardTierStack_Stack : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>
    /// The BoardId of the tasks of this tier and column; empty means the tier has no board in this column and does not
    /// count as the highest tier.
    /// </summary>
    public string BoardSetId { get; set; } = null!;

    /// <summary>The Name of the board's reward gacha.</summary>
    public string GachaName { get; set; } = null!;

    /// <summary>Its level for the first board of a season.</summary>
    public int GachaLevel1st { get; set; }

    /// <summary>Its level for the second board.</summary>
    public int GachaLevel2nd { get; set; }

    /// <summary>Its level for the third board.</summary>
    public int GachaLevel3rd { get; set; }

    /// <summary>The Name of the reward gacha for a guild at this tier when the season ends.</summary>
    public string SeasonEndGachaName { get; set; } = null!;

    public int SeasonEndGachaLevel { get; set; }

    /// <summary>Guild score per percent of a task completed.</summary>
    public int ScoreAdditionPerTaskPercentComplete { get; set; }

    /// <summary>Guild score per completed reward task.</summary>
    public int ScoreAdditionPerRewardTaskComplete { get; set; }

    /// <summary>Guild score for completing the tier.</summary>
    public int ScoreAdditionPerTierComplete { get; set; }

    /// <summary>
    /// The id of the tier's emblem sprite, taken from the downloaded sprites first, else from the built-in ones.
    /// </summary>
    public string EmblemIdForStack { get; set; } = null!;

    /// <summary>The localisation key of the tier's title; when not set, the title key is empty.</summary>
    public string LocalizationIdForStack { get; set; } = null!;
}
