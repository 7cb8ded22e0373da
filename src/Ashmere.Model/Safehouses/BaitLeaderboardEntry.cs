namespace Ashmere.Model;

public sealed class BaitLeaderboardEntry : IComparable<BaitLeaderboardEntry>
{
    public Guid PlayerId;
    public int Score;
    public int Wave;

    /// <summary>The highest score comes first.</summary>
    public int CompareTo(BaitLeaderboardEntry? other) => (other?.Score ?? 0).CompareTo(Score);
}
