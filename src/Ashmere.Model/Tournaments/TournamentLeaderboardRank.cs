namespace Ashmere.Model;

/// <summary>The player's place in a leaderboard, as the backend reports it.</summary>
public struct TournamentLeaderboardRank
{
    /// <summary>That of the leaderboard.</summary>
    public string Id;

    /// <summary>From 0; below 0 when the player isn't in it.</summary>
    public int Rank;
}
