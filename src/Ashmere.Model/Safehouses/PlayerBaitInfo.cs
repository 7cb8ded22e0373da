namespace Ashmere.Model;

using Ashmere.Model.Combat;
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

    /// <summary>Takes in how a fight at the bait went.</summary>
    public void Record(CombatModel combat)
    {
        Score = combat.Score;
        BestScore = FixedPoint.Max(BestScore, Score);
        BestRotlingsKilled = Math.Max(BestRotlingsKilled, combat.GetTotalRotlingKillCount());
        BestWave = Math.Max(BestWave, combat.InfiniteModeCurrentWave);
    }

    /// <summary>When the bait closes.</summary>
    public long GetBaitEndUnixTime(Ged ged) =>
        BaitStartTimeUnixTime + BaitHelpers.GetBaitDuration(ged, DifficultyLevel);
}
