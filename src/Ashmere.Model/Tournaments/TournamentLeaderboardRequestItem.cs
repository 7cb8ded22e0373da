namespace Ashmere.Model;

/// <summary>A leaderboard that somebody wants to see, and how much of it.</summary>
public struct TournamentLeaderboardRequestItem
{
    public string Id;
    public int Capacity;

    public TournamentLeaderboardRequestItem(TournamentLeaderboardPath path, int capacity)
    {
        Id = path.ToString();
        Capacity = Math.Max(0, capacity);
    }
}
