namespace Ashmere.Client.Services;

using Vexo.Sdk;

/// <summary>The top of a leaderboard, the best first.</summary>
public sealed class TournamentLeaderboardResponse
{
    public TournamentLeaderboardResponse(string leaderboardId, int capacity, IEnumerable<LeaderboardEntry> entries)
    {
        Path = TournamentParser.TryParseLeaderboardId(leaderboardId, out var path) ? path : TournamentLeaderboardPath.Invalid;
        Capacity = capacity;
        Entries = [.. entries.Select(entry => new TournamentLeaderboardEntry(entry)).Where(entry => entry.IsValid).OrderByDescending(entry => entry.Score)];
    }

    public TournamentLeaderboardPath Path { get; }

    /// <summary>How much was asked for.</summary>
    public int Capacity { get; }

    public IReadOnlyList<TournamentLeaderboardEntry> Entries { get; }

    /// <summary>In Unix milliseconds; 0 while it waits to be read.</summary>
    public long ReceivalTime { get; private set; }

    public bool IsValid => Path.IsComplete;

    public void AttachReceivalTime(long time) =>
        ReceivalTime = ReceivalTime == 0 ? time : throw new InvalidOperationException($"The time of receival is known. {this}");

    /// <summary>Whether it makes the other one superfluous.</summary>
    public bool HasHigherPriorityThan(TournamentLeaderboardResponse other) =>
        Path.Equals(other.Path) && (Capacity, Entries.Count).CompareTo((other.Capacity, other.Entries.Count)) > 0;

    /// <summary>From 0; −1 when the player isn't in it.</summary>
    public int GetPlayerRank(Guid playerId) => Entries.Index().Where(entry => entry.Item.PlayerId == playerId).Select(entry => entry.Index).FirstOrDefault(-1);

    public override string ToString() =>
        $"Leaderboard: {Path} Entries: {Entries.Count}/{Capacity} Receival: {DateTimeOffset.FromUnixTimeMilliseconds(ReceivalTime).LocalDateTime}";
}
