namespace Ashmere.Model.Content;

/// <summary>The power at one perk level.</summary>
public sealed class Perk_Stat : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public int Level { get; set; }

    /// <summary>
    /// The perk's power at that level (the new cap for the cap perks, the stack count for talent perks).
    /// </summary>
    public int Power { get; set; }
}
