namespace Ashmere.Model.Content;

/// <summary>Items that the developer tools grant with a debug level-up.</summary>
public sealed class DebugPlayerLevelUpData : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The player level the entry belongs to.</summary>
    public int LevelUpDefinition { get; set; }

    public Item Item { get; set; } = null!;

    public int ItemCount { get; set; }
}
