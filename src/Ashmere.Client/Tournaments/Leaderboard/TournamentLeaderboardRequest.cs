namespace Ashmere.Client.Services;

/// <summary>Somebody waits for the top of a leaderboard.</summary>
/// <param name="path">The leaderboard of one group.</param>
/// <param name="capacity">How many entries.</param>
/// <param name="maximumRetries">How often the backend is asked at most.</param>
/// <param name="tryLifespan">How long each answer may take, in milliseconds.</param>
/// <param name="time">Now, in Unix milliseconds.</param>
/// <param name="callback">Gets the answer once, or null.</param>
/// <param name="acceptanceRule">Which answers will do; null for those of the same leaderboard that were asked for as much.</param>
public sealed class TournamentLeaderboardRequest(
    TournamentLeaderboardPath path, int capacity, int maximumRetries, long tryLifespan, long time,
    Action<TournamentLeaderboardResponse?>? callback, Predicate<TournamentLeaderboardResponse>? acceptanceRule = null)
{
    private int _tryCount;
    private long _tryTime;

    public TournamentLeaderboardPath Path => path;
    public int Capacity => capacity;
    public long MaximumRetries => maximumRetries;
    public long TryLifespan => tryLifespan;
    public Predicate<TournamentLeaderboardResponse> AcceptanceRule { get; } = acceptanceRule ?? (response => response.Path.Equals(path) && response.Capacity >= capacity);
    public Action<TournamentLeaderboardResponse?>? Callback => callback;
    public long CreationTime => time;
    public bool CanDispatch => _tryCount < MaximumRetries;

    public bool IsTryValid(long now) => now - _tryTime < TryLifespan;

    /// <summary>Whether the answer to this one will do for the other.</summary>
    public bool HasHigherPriorityThan(TournamentLeaderboardRequest other) =>
        Path.Equals(other.Path) && (-Capacity, CreationTime, -_tryCount).CompareTo((-other.Capacity, other.CreationTime, -other._tryCount)) < 0;

    public void IncreaseTryCount(long now)
    {
        if (!CanDispatch)
            throw new InvalidOperationException($"No tries are left. {this}");
        _tryCount++;
        _tryTime = now;
    }

    public override string ToString() =>
        $"Leaderboard: {Path} Capacity: {Capacity} Retries: {_tryCount}/{MaximumRetries} Creation: {DateTimeOffset.FromUnixTimeMilliseconds(CreationTime).LocalDateTime}";
}
