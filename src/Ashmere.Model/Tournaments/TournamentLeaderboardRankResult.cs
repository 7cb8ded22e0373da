namespace Ashmere.Model;

/// <summary>How a round ended for the player.</summary>
public struct TournamentLeaderboardRankResult
{
    public bool IsPromoted;
    public int HighScore;
    public int GroupIndex;
}
