/*
 * Reads an SDK entry: an id that is no Guid becomes Guid.Empty, a negative score 0.
 */
namespace Ashmere.Client.Services;

using Vexo.Sdk;

/// <summary>A player on a leaderboard.</summary>
public readonly struct TournamentLeaderboardEntry(LeaderboardEntry entry)
{
    public Guid PlayerId { get; } = Guid.TryParse(entry.Id, out var id) ? id : Guid.Empty;
    public int Score { get; } = Math.Max(0, entry.Score);
    public bool IsValid => PlayerId != Guid.Empty;
}
