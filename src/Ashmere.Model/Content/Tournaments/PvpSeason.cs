namespace Ashmere.Model.Content;

/// <summary>One PvP season; carried for tools, no rule reads it.</summary>
public sealed class PvpSeason : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public long StartTime { get; set; }

    /// <summary>The season's length in minutes.</summary>
    public int DurationMinutes { get; set; }

    /// <summary>The season's leaderboard.</summary>
    public string LeaderboardId { get; set; } = null!;
}
