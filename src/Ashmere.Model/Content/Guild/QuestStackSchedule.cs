namespace Ashmere.Model.Content;

/// <summary>One season of the guild quest boards.</summary>
public sealed class QuestStackSchedule : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The season's start, Unix time in milliseconds.</summary>
    public long StartTime { get; set; }

    /// <summary>Minutes the season lasts.</summary>
    public int PlayDuration { get; set; }

    /// <summary>The column of the tier stacks used in the season, counted from 1.</summary>
    public int BoardColumn { get; set; }

    /// <summary>Set only for the tutorial board; no rule reads it.</summary>
    public int StartTier { get; set; }

    /// <summary>The season's id; the season's leaderboard and its end-of-season rewards are keyed by it.</summary>
    public string SeasonId { get; set; } = null!;

    /// <summary>The board keeps the guild's score in the guild model.</summary>
    public bool StoreScoreInGuildModel { get; set; }
}
