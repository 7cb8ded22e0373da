namespace Ashmere.Model;

public sealed class BattlePassProgressModel
{
    public string? Id;
    public bool UnlockedPremiumPass;
    public List<BattlePassMilestoneModel> BattlePassProgress = [];
    public long ExpiryTime;

    /// <summary>When the player got the pass.</summary>
    public long Time;

    /// <summary>The player's level at that time.</summary>
    public int PlayerLevel;

    public string? CustomCheckpoint;

    /// <summary>How far the player was when the pass ended. While it runs, his inventory says so.</summary>
    public int ProgressAtEnd;
}
