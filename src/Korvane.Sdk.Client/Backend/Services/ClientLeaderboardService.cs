namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;

/// <summary>The backend keeps the leaderboards when it executes the same commands, and answers later.</summary>
public sealed class ClientLeaderboardService : ILeaderboardService
{
    public void Get(string leaderboardId, int count)
    {
    }

    public void UpdateOrAdd(string leaderboardId, string entryId, int change)
    {
    }

    public void Replace(string leaderboardId, string entryId, int value)
    {
    }

    public void ReplaceWhenGreater(string leaderboardId, string entryId, int value)
    {
    }

    public void ReplaceWhenLess(string leaderboardId, string entryId, int value)
    {
    }

    public void GetPosition(long requestId, string leaderboardId, string entryId)
    {
    }

    public void Get(Guid leaderboardId, int count)
    {
    }

    public void UpdateOrAdd(Guid leaderboardId, string entryId, int change)
    {
    }
}
