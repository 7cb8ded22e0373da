namespace Ashmere.Model;

using Ashmere.Model.Analytics;
using Korvane.Sdk.Analytics.Model;

/// <summary>Something on the map that draws rotlings in, for everybody nearby to fight.</summary>
public sealed partial class BaitModel : IAnalyzable
{
    public double Latitude;
    public double Longitude;

    /// <summary>Unique in its region. Null until the region has taken the bait in.</summary>
    public string? Id;

    /// <summary>What it was built from, and the subtype of its missions.</summary>
    public string ItemId = null!;

    /// <summary>The builder's player id.</summary>
    public string OwnerId = null!;

    /// <summary>How many players have posted a score.</summary>
    public int PlayerCount;

    public int Level;
    public long BaitStartedTime;
    public DifficultyLevel DifficultyLevel;

    /// <summary>Kept for old saves.</summary>
    public string? Location;

    /// <summary>The highest score first.</summary>
    public OrderedFixedSizeList<BaitLeaderboardEntry> LeaderboardEntryList = [];

    public BaitModel() { }

    public BaitModel(
        double longitude, double latitude, Guid senderId, string itemId, string? baitId, long time,
        DifficultyLevel difficultyLevel)
    {
        Longitude = longitude;
        Latitude = latitude;
        OwnerId = senderId.ToString();
        ItemId = itemId;
        Id = baitId;
        BaitStartedTime = time;
        Level = 1;
        DifficultyLevel = difficultyLevel;
    }

    public IEmitsRecords GetAnalyticsView() => new BaitModelAnalytics(this);

    public void DeleteAnalyticsView() { }

    public OrderedFixedSizeList<BaitLeaderboardEntry> GetCurrentLeaderboardEntries() => LeaderboardEntryList;

    public BaitLeaderboardEntry? GetLeaderboardEntry(Guid playerId) =>
        LeaderboardEntryList.FirstOrDefault(entry => entry.PlayerId == playerId);

    public bool HasParticipated(Guid playerId) => GetLeaderboardEntry(playerId) != null;

    public List<Guid> GetAllLeaderboardEntryIds() => [.. LeaderboardEntryList.Select(entry => entry.PlayerId)];

    public BaitLeaderboardEntry? GetHighestScore() => LeaderboardEntryList.MaxBy(entry => entry.Score);

    public bool IsFull(int maxPlayers) => PlayerCount >= maxPlayers;

    /// <summary>Who has played before may always go on.</summary>
    public bool IsPlayerAllowedToPlay(int maxPlayers, Guid playerId) => !IsFull(maxPlayers) || HasParticipated(playerId);

    /// <summary>Replaces the player's score.</summary>
    public void SetLeaderboardStats(Guid playerId, int score, int wave)
    {
        var entry = GetLeaderboardEntry(playerId);
        if (entry == null)
            PlayerCount++;
        else
            LeaderboardEntryList.Remove(entry);

        // The list only sorts what comes in.
        LeaderboardEntryList.Add(new BaitLeaderboardEntry { PlayerId = playerId, Score = score, Wave = wave });
    }
}
