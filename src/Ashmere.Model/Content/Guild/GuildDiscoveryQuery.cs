namespace Ashmere.Model.Content;

/// <summary>One query of a guild search by name or tag.</summary>
public sealed class GuildDiscoveryQuery : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The search kind the query belongs to.</summary>
    public string QueryType { get; set; } = null!;

    /// <summary>The name of the discovery query sent to the backend.</summary>
    public string QueryName { get; set; } = null!;

    /// <summary>
    /// Milliseconds: only guilds active since the current time minus this (both at least 0) are found.
    /// </summary>
    public long GuildActivityLifespan { get; set; }

    /// <summary>Kilometres around the player within which guilds are found (sent in metres).</summary>
    public int GuildMaximumDistance { get; set; }

    /// <summary>The result capacity of the search kind is the largest ResultCapacity among its queries.</summary>
    public int ResultCapacity { get; set; }

    /// <summary>The query is skipped once the search has found at least this many guilds.</summary>
    public int ResultsMinimumCountToNotExecute { get; set; }
}
