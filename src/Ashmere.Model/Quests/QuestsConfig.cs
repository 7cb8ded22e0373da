namespace Ashmere.Model;

/// <summary>A category of timed quests.</summary>
public sealed class QuestsConfig
{
    public string Id { get; set; } = null!;

    public string Category { get; set; } = null!;

    public List<QuestsType>? Config { get; set; }

    /// <summary>Milliseconds.</summary>
    public long Duration { get; set; }

    /// <summary>The tag of the quests that the category offers.</summary>
    public string? GEDTag { get; set; }

    public string? CategoryUIName { get; set; }

    /// <summary>Milliseconds after midnight, UTC.</summary>
    public long StartTime { get; set; }

    public string? FeatureUnlockId { get; set; }

    public string? FeatureLockId { get; set; }
}
