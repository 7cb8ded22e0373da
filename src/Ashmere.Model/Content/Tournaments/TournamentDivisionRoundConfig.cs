namespace Ashmere.Model.Content;

/// <summary>One round of a division.</summary>
public sealed class TournamentDivisionRoundConfig : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>Milliseconds before the round starts; a negative value counts as 0.</summary>
    public long StartDelay { get; set; }

    /// <summary>Milliseconds of play; a negative value counts as 0.</summary>
    public long PlayDuration { get; set; }

    /// <summary>Milliseconds of the play freeze; a negative value counts as 0.</summary>
    public long PlayFreezeDuration { get; set; }

    /// <summary>Milliseconds of the score freeze; a negative value counts as 0.</summary>
    public long ScoreFreezeDuration { get; set; }

    /// <summary>
    /// The groups the round's players are spread over; at least 1, and always 1 in the last division.
    /// </summary>
    public int GroupCount { get; set; }

    /// <summary>
    /// The players of each group promoted to the next division, clamped to 0 … 200; always 0 in the last round of a
    /// division and in the last division.
    /// </summary>
    public int PromotionsPerGroup { get; set; }

    /// <summary>The Id of the TournamentCombatConfig row of the round's fights.</summary>
    public string CombatConfigurationId { get; set; } = null!;

    /// <summary>The Name of the reward gacha of an attempt.</summary>
    public string AttemptGachaName { get; set; } = null!;

    /// <summary>
    /// The scoring hooks of the round; entries with a Multiplier of 0 or less, or with empty Definitions, are ignored.
    /// </summary>
    public List<TournamentDivisionRoundConfig_Hooks> Hooks { get; set; } = null!;
}
