/*
 * Changes and queries leaderboards without returning results. UpdateOrAdd takes a change, the
 * Replace methods a whole value, and only GetPosition carries a request id.
 */
namespace Vexo.Sdk;

public interface ILeaderboardService
{
    void Get(string leaderboardId, int count);

    void UpdateOrAdd(string leaderboardId, string entryId, int change);

    void Replace(string leaderboardId, string entryId, int value);

    void ReplaceWhenGreater(string leaderboardId, string entryId, int value);

    void ReplaceWhenLess(string leaderboardId, string entryId, int value);

    void GetPosition(long requestId, string leaderboardId, string entryId);

    void Get(Guid leaderboardId, int count);

    void UpdateOrAdd(Guid leaderboardId, string entryId, int change);
}
