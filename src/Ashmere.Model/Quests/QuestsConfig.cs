namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework.Content.Annotations;

/// <summary>A category of timed quests.</summary>
[ContentType("Quests by category", "Quests", null, true)]
public sealed class QuestsConfig
{
    [Required]
    public string Id { get; set; } = null!;

    [Required]
    public string Category { get; set; } = null!;

    public List<QuestsType>? Config { get; set; }

    /// <summary>Milliseconds.</summary>
    [NumberRange(0, long.MaxValue)]
    public long Duration { get; set; }

    /// <summary>The tag of the quests that the category offers.</summary>
    public string? GEDTag { get; set; }

    public string? CategoryUIName { get; set; }

    /// <summary>Milliseconds after midnight, UTC.</summary>
    [NumberRange(0, 86_399_999)]
    public long StartTime { get; set; }

    public string? FeatureUnlockId { get; set; }

    public string? FeatureLockId { get; set; }
}
