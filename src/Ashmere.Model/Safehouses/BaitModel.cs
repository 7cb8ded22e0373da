namespace Ashmere.Model;

/// <summary>A bait that a player laid out, at which everybody may fight for a place on its leaderboard.</summary>
public sealed partial class BaitModel
{
    public double Latitude;
    public double Longitude;

    /// <summary>Unique only in its region.</summary>
    public string? Id;

    /// <summary>The item from which it was built, which also names its mission subtype.</summary>
    public string ItemId = null!;

    public string OwnerId = null!;
    public int PlayerCount;
    public int Level;
    public long BaitStartedTime;
    public DifficultyLevel DifficultyLevel;
    public string? Location;
    public OrderedFixedSizeList<BaitLeaderboardEntry> LeaderboardEntryList = [];
}
