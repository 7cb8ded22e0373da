namespace Ashmere.Model;

/// <summary>What a guild last told a season's leaderboard.</summary>
public sealed class LeaderboardUpdate
{
    public string? LeaderboardId;
    public long Time;
    public int Score;
}
