namespace Ashmere.GuildQuest;

using Vexo.Sdk;

public static class LeaderboardHelpers
{
    /// <param name="leaderboard">From the first place on.</param>
    /// <param name="id">Whom to look for.</param>
    /// <param name="position">Counted from 1; 0 for somebody who isn't there.</param>
    public static bool TryGetPositionInLeaderboard(List<LeaderboardEntry> leaderboard, string id, out int position)
    {
        position = leaderboard.FindIndex(entry => entry.Id == id) + 1;
        return position > 0;
    }
}
