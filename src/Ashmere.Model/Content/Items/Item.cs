namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>
/// One item definition. Its Id is the item id that inventories, rewards, shop products and every other table use (an
/// inventory entry holds this id, an amount and a level).
/// </summary>
public sealed class Item : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public ItemType Type { get; set; }

    /// <summary>How the item is presented and kept.</summary>
    public ItemCategory Category { get; set; }

    /// <summary>The card rarity; selects the upgrade costs and the power-curve column.</summary>
    public ItemRarity Rarity { get; set; }

    /// <summary>
    /// For a hero item: its portrait is among those offered as the player's portrait, whatever heroes the player owns.
    /// </summary>
    public bool PortraitAlwaysAvailable { get; set; }

    /// <summary>The player level from which the item is available.</summary>
    public int UnlockLevel { get; set; }

    /// <summary>
    /// The soft cap of the amount a player may hold, unless a perk overrides it; greater than 0 means the amount is
    /// capped.
    /// </summary>
    public int InitialAmountCap { get; set; }

    /// <summary>The hard cap of the amount a player may hold.</summary>
    public int HardCap { get; set; }

    /// <summary>The item's own start power, an input of the power and stat computations of the power curve.</summary>
    public FixedPoint CustomStartPower { get; set; }

    /// <summary>The level at which that start power applies, the second input of the same computations.</summary>
    public FixedPoint CustomStartPowerNormalizationLevel { get; set; }

    /// <summary>The unlock level shown and sorted on in the collection screens.</summary>
    public int CustomUnlockLevel { get; set; }

    /// <summary>
    /// Milliseconds an item stays after it was given; greater than 0 makes the given amount expire at the given time
    /// plus Lifespan (when the expiring-items feature is on).
    /// </summary>
    public long Lifespan { get; set; }

    /// <summary>Blank-separated tag words matched by rewards, quests and combat rules.</summary>
    public string Tags { get; set; } = null!;
}
