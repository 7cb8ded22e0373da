namespace Ashmere.Model;

/// <summary>
/// Score that a season's leaderboard doesn't know yet. All members' games see it, so one of them is elected to tell.
/// </summary>
public sealed class LeaderboardUpdateRequest
{
    public string? LeaderboardId;
    public Guid GuildId;
    public Guid UpdaterId;
    public long UpdaterElectedAtTime;
    public int ScoreDelta;

    /// <summary>The updater is at it.</summary>
    public bool IsUpdatePending;

    public LeaderboardUpdateRequest() { }

    public LeaderboardUpdateRequest(string? leaderboardId, Guid guildId, Guid updaterId, long time, int scoreDelta)
    {
        LeaderboardId = leaderboardId;
        GuildId = guildId;
        UpdaterId = updaterId;
        UpdaterElectedAtTime = time;
        ScoreDelta = scoreDelta;
    }
}
