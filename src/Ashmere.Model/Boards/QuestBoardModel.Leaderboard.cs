namespace Ashmere.Model;

/// <summary>Score on its way to the season's leaderboard.</summary>
public sealed partial class QuestBoardModel
{
    /// <summary>How long an updater has to act before another may take over.</summary>
    public const long UpdaterValidIntervalMs = 5000;

    public void AddLeaderboardUpdateRequest(Guid guildId, Guid updateId, Guid senderId, long updateTime, int scoreDelta) =>
        LeaderboardUpdateRequests[updateId] = new LeaderboardUpdateRequest(LeaderboardId, guildId, senderId, updateTime, scoreDelta);

    public void ConsumeLeaderboardUpdateRequest(Guid updateId) => LeaderboardUpdateRequests.Remove(updateId);

    public void ProposeLeaderboardNewUpdater(Guid updateId, Guid updater, long time)
    {
        if (!LeaderboardUpdateRequests.TryGetValue(updateId, out var request) || !HasExpired(request, time))
            return;
        request.UpdaterId = updater;
        request.UpdaterElectedAtTime = time;
        request.IsUpdatePending = false;
    }

    /// <summary>Null when there is none.</summary>
    public List<Guid>? GetLeaderboardRequestsWithExpiredUpdaters(long time)
    {
        var expired = LeaderboardUpdateRequests.Where(request => HasExpired(request.Value, time)).Select(request => request.Key).ToList();
        return expired.Count > 0 ? expired : null;
    }

    private static bool HasExpired(LeaderboardUpdateRequest request, long time) =>
        request.UpdaterElectedAtTime + UpdaterValidIntervalMs < time;
}
