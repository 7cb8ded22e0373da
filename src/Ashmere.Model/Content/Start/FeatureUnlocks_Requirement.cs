namespace Ashmere.Model.Content;

/// <summary>A checkpoint that unlocks the feature.</summary>
public sealed class FeatureUnlocks_Requirement : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>
    /// The name of a checkpoint the player can pass, such as the checkpoint of reaching a player level.
    /// </summary>
    public string CheckpointId { get; set; } = null!;
}
