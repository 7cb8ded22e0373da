namespace Ashmere.Model.Content;

/// <summary>The cost of raising a card of one rarity by one level.</summary>
public sealed class Upgrade : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public ItemRarity Rarity { get; set; }

    /// <summary>The card level the cost applies to.</summary>
    public int Level { get; set; }

    /// <summary>The cards of that item needed.</summary>
    public int CardGachaToUpgrade { get; set; }

    /// <summary>The soft currency needed.</summary>
    public int SoftCurrencyToUpgrade { get; set; }

    /// <summary>The player experience gained by the upgrade.</summary>
    public int XPGainWhenUpgraded { get; set; }
}
