namespace Ashmere.Model.Content;

/// <summary>
/// One division of a tournament. Every division starts at the tournament's start plus its own StartDelay; a division
/// ends when its last round ends.
/// </summary>
public sealed class TournamentDivisionConfig : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>Milliseconds before the division starts; a negative value counts as 0.</summary>
    public long StartDelay { get; set; }

    /// <summary>Carried for tools; no rule reads it (the round's own AttemptGachaName applies).</summary>
    public string AttemptGachaName { get; set; } = null!;

    /// <summary>The Name of the reward gacha for a player who is not promoted.</summary>
    public string ConsolationGachaName { get; set; } = null!;

    /// <summary>The Name of the reward gacha for a promoted player.</summary>
    public string PromotionGachaName { get; set; } = null!;

    /// <summary>The Name of the reward gacha at the end of the last division.</summary>
    public string FinalGachaName { get; set; } = null!;

    /// <summary>The id of the division's emblem sprite.</summary>
    public string EmblemId { get; set; } = null!;

    /// <summary>The localisation key of the division's name.</summary>
    public string LocalizationId { get; set; } = null!;
}
