namespace Ashmere.Model;

public sealed class BattlePassConfig
{
    public string Id = null!;

    /// <summary>The end of the pass when it has no duration.</summary>
    public long _validTo;

    public string? ProgressItemId;
    public string? UIName;
    public string? PremiumPassUnlockItem;
    public string? PremiumPassShopProductId;
    public string? FeatureUnlockId;
    public string? FeatureLockId;

    /// <summary>Milliseconds; 0 for a pass with a fixed end.</summary>
    public long Duration;

    public List<BattlePassMilestone>? Milestones;

    /// <summary>Passed when the pass ends.</summary>
    public string? CustomCheckpoint;
}
