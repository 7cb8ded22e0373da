namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;
using Vexo.Sdk.Communication;

/// <summary>Keeps leaderboards in place of a backend. The highest score comes first, and of equal ones the earliest.</summary>
/// <param name="load">Answers the leaderboards as they stand.</param>
/// <param name="save">Takes them after each change.</param>
/// <param name="answer">Tells the player's game what it asked for.</param>
public sealed class DeviceLeaderboardService(Func<LeaderboardsModel> load, Action<LeaderboardsModel> save, AnswerDelegate answer)
    : ILeaderboardService
{
    public void UpdateOrAdd(Guid leaderboardId, string entryId, int change) => UpdateOrAdd(leaderboardId.ToString(), entryId, change);

    public void UpdateOrAdd(string leaderboardId, string entryId, int change) => Set(leaderboardId, entryId, score => (score ?? 0) + change);

    public void Replace(string leaderboardId, string entryId, int value) => Set(leaderboardId, entryId, _ => value);

    public void ReplaceWhenGreater(string leaderboardId, string entryId, int value) =>
        Set(leaderboardId, entryId, score => int.Max(score ?? value, value));

    public void ReplaceWhenLess(string leaderboardId, string entryId, int value) =>
        Set(leaderboardId, entryId, score => int.Min(score ?? value, value));

    public void Get(Guid leaderboardId, int count) => Get(leaderboardId.ToString(), count);

    public void Get(string leaderboardId, int count)
    {
        var best = Rank(leaderboardId).Take(count).ToList();
        answer(PlatformCommand.GetLeaderboard, message =>
        {
            message.Write(leaderboardId).Write(count).Write(0);
            foreach (var (entryId, score) in best)
                message.Write(entryId).Write(score);
        });
    }

    public void GetPosition(long requestId, string leaderboardId, string entryId)
    {
        var position = Rank(leaderboardId).FindIndex(entry => entry.Key == entryId);
        answer(PlatformCommand.Callback, message =>
        {
            message.Write((byte)PlatformCallback.Leaderboard).Write(requestId)
                .Write((byte)(position < 0 ? LeaderboardResponseStatus.NotFound : LeaderboardResponseStatus.OK))
                .Write((byte)LeaderboardValueType.Position).Write(leaderboardId).Write(entryId);
            if (position >= 0)
                message.Write((uint)position);
        });
    }

    private List<KeyValuePair<string, int>> Rank(string leaderboardId) =>
        load().Scores.TryGetValue(leaderboardId, out var scores) ? [.. scores.OrderByDescending(entry => entry.Value)] : [];

    private void Set(string leaderboardId, string entryId, Func<int?, int> getScore)
    {
        var leaderboards = load();
        if (!leaderboards.Scores.TryGetValue(leaderboardId, out var scores))
            leaderboards.Scores.Add(leaderboardId, scores = []);

        scores[entryId] = getScore(scores.TryGetValue(entryId, out var score) ? score : null);
        save(leaderboards);
    }
}
