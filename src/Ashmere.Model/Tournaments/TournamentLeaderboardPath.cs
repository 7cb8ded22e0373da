namespace Ashmere.Model;

/// <summary>Names the leaderboard of one group of one round.</summary>
public record struct TournamentLeaderboardPath
{
    public static readonly TournamentLeaderboardPath Invalid = new(-1, -1, -1, -1);

    public int TournamentIndex;
    public int TournamentDivisionIndex;
    public int TournamentDivisionRoundIndex;
    public int TournamentDivisionRoundGroupIndex;

    public TournamentLeaderboardPath(int tournament, int division, int round, int group)
    {
        TournamentIndex = tournament;
        TournamentDivisionIndex = division;
        TournamentDivisionRoundIndex = round;
        TournamentDivisionRoundGroupIndex = group;
    }

    public readonly bool IsComplete =>
        TournamentIndex >= 0
        && TournamentDivisionIndex >= 0
        && TournamentDivisionRoundIndex >= 0
        && TournamentDivisionRoundGroupIndex >= 0;

    /// <summary>The leaderboard's id.</summary>
    public override readonly string ToString() =>
        $"T{TournamentIndex}_{TournamentDivisionIndex}_{TournamentDivisionRoundIndex}_{TournamentDivisionRoundGroupIndex}";
}
