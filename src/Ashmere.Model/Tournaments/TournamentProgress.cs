namespace Ashmere.Model;

/// <summary>The player's place in a tournament and the scores of the current round.</summary>
public sealed partial class TournamentProgress
{
    public TournamentProgressPath Path = new(-1, -1, -1);

    /// <summary>The scores of the attempt in progress by stage.</summary>
    public OrderedDictionary<int, int> Scores = [];

    /// <summary>The best attempt of the round.</summary>
    public int Highscore;

    /// <summary>0 when no answer is awaited.</summary>
    public long LastLeaderboardRequestTime;

    /// <summary>The round has ended before, by a clock that was ahead.</summary>
    public bool IsPaid;

    public TournamentProgress() { }

    public TournamentProgress(TournamentProgressPath path) => Path = path;

    /// <summary>That of the attempt in progress.</summary>
    public int TotalScore => Scores.Values.Aggregate(0, MathHelper.SafeSum);
}
