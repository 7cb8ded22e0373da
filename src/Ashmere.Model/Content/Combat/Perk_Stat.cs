namespace Ashmere.Model.Content;

/// <summary>The power at one perk level.</summary>
public sealed class Perk_Stat : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public int Level { get; set; }

    /// <summary>
    /// The perk's power at that level: the new cap, how often the talent counts, or the added seconds.
    /// </summary>
    public int Power { get; set; }
}
