namespace Ashmere.Model.Content;

/// <summary>
/// One perk. A player has the perk while the inventory holds the item with the perk's Id; the perk's level is that
/// item's level.
/// </summary>
public sealed class Perk : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>
    /// What the perk does: "Talent" (it grants a talent), "ItemCap" (it raises one item's cap), "ItemCapPerType" (it
    /// raises the cap of every item of one type), "Duration" (it lengthens a time).
    /// </summary>
    public string PerkType { get; set; } = null!;

    /// <summary>
    /// For "Talent" the talent's key; for "ItemCap" the item id; for "ItemCapPerType" the name of the ItemType; for
    /// "Duration" the key of the tunable.
    /// </summary>
    public string AffectsValue { get; set; } = null!;

    /// <summary>The perk's power per level.</summary>
    public List<Perk_Stat> Stat { get; set; } = null!;
}
