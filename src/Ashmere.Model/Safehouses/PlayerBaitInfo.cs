namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>How the player did at one bait.</summary>
public sealed partial class PlayerBaitInfo
{
    public string? BaitId;
    public string? BaitItemId;
    public Guid SharedRegionId;
    public int Tries;
    public FixedPoint Score;
    public FixedPoint BestScore;
    public int BestWave;
    public int BestRotlingsKilled;
    public long BaitStartTimeUnixTime;
    public DifficultyLevel DifficultyLevel;

    public PlayerBaitInfo() { }

    public PlayerBaitInfo(string baitId, DifficultyLevel difficultyLevel, Guid sharedRegionId)
    {
        BaitId = baitId;
        DifficultyLevel = difficultyLevel;
        SharedRegionId = sharedRegionId;
    }

    /// <summary>When the bait closes.</summary>
    public long GetBaitEndUnixTime(Ged ged) =>
        BaitStartTimeUnixTime + ged.GetConfig<int>($"Bait{DifficultyLevel}.Timer") * TimeSpan.MillisecondsPerMinute;
}
