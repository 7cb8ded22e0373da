namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>One tournament. It starts at StartTime and ends when its last division ends.</summary>
public sealed class TournamentConfig : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The start, Unix time in milliseconds.</summary>
    public long StartTime { get; set; }

    /// <summary>
    /// Milliseconds after the end during which rewards can still be claimed and the player's tournament data stays; a
    /// negative value counts as 0.
    /// </summary>
    public long RewardReclaimWindow { get; set; }

    /// <summary>The longitude of the tournament's location, in degrees.</summary>
    public FixedPoint Longitude { get; set; }

    /// <summary>Its latitude, in degrees.</summary>
    public FixedPoint Latitude { get; set; }

    /// <summary>
    /// The id of the ticket item an attempt costs; empty or blank means the tournament needs no tickets.
    /// </summary>
    public string TicketItemId { get; set; } = null!;

    /// <summary>Milliseconds per regenerated ticket; a value below 1 counts as 1.</summary>
    public long TicketRegenerationInterval { get; set; }

    /// <summary>The id of the tournament's emblem sprite.</summary>
    public string EmblemId { get; set; } = null!;

    /// <summary>The localisation key of the tournament's texts.</summary>
    public string LocalizationId { get; set; } = null!;

    /// <summary>The Id of the TournamentEnvironmentConfig row of its landing page and fights.</summary>
    public string EnvironmentId { get; set; } = null!;

    /// <summary>The id of the background image of the landing page.</summary>
    public string LocationBackgroundId { get; set; } = null!;

    /// <summary>Copied into the tournament of the lookup; no rule reads it there.</summary>
    public string TeaserId { get; set; } = null!;
}
