namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework.Content.Annotations;

[ContentType("Battle passes", "Quests", null, true)]
public sealed class BattlePassConfig
{
    [Required]
    public string Id = null!;

    /// <summary>The end of the pass when it has no duration.</summary>
    [MemberPresentation(PresentationType = MemberPresentationType.DateTime)]
    public long _validTo;

    [Required]
    public string? ProgressItemId;
    public string? UIName;
    public string? PremiumPassUnlockItem;
    public string? PremiumPassShopProductId;
    public string? FeatureUnlockId;
    public string? FeatureLockId;

    /// <summary>Milliseconds; 0 for a pass with a fixed end.</summary>
    [NumberRange(0, long.MaxValue)]
    public long Duration;

    public List<BattlePassMilestone>? Milestones;

    /// <summary>Passed when the pass ends.</summary>
    public string? CustomCheckpoint;
}
