using Vexo.Sdk;

namespace Ashmere.Client.Services;

/// <summary>A player on a leaderboard.</summary>
public readonly struct TournamentLeaderboardEntry(LeaderboardEntry entry)
{
    public Guid PlayerId { get; } = Guid.TryParse(entry.Id, out Guid id) ? id : Guid.Empty;
    public int Score { get; } = Math.Max(0, entry.Score);
    public bool IsValid => PlayerId != Guid.Empty;
}
