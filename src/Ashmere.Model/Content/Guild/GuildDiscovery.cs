namespace Ashmere.Model.Content;

/// <summary>A preset of the search that suggests guilds to the player.</summary>
public sealed class GuildDiscovery : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>Carried for tools; no rule reads it.</summary>
    public string GuildId { get; set; } = null!;

    /// <summary>The name of the discovery query the preset runs.</summary>
    public string DiscoveryType { get; set; } = null!;

    /// <summary>
    /// For the "GetDefaultBucketTail" preset: the tail query runs only while the default search has found fewer guilds
    /// than this.
    /// </summary>
    public int ResultLimit { get; set; }

    /// <summary>Kilometres around the player within which guilds are sought (sent in metres).</summary>
    public int DistanceLimit { get; set; }

    /// <summary>The fewest members a suggested guild has.</summary>
    public int MinMembers { get; set; }

    /// <summary>The most members a suggested guild has.</summary>
    public int MaxMembers { get; set; }

    /// <summary>Only guilds open to free joining are sought (not sent by the tail query).</summary>
    public bool IsOpen { get; set; }

    /// <summary>Milliseconds: a preset run alone seeks only guilds active since the current time minus this.</summary>
    public long ActivityThreshold { get; set; }

    /// <summary>The lowest guild quest-board tier a preset run alone seeks.</summary>
    public int MinTier { get; set; }

    /// <summary>The highest tier it seeks.</summary>
    public int MaxTier { get; set; }
}
