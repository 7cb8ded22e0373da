namespace Ashmere.Model.Content;

/// <summary>One fixed item of a reward.</summary>
public sealed class Gacha_DropItem : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public Item Item { get; set; } = null!;

    public int Amount { get; set; }

    /// <summary>Localisation key that replaces the item's title in the purchase confirmation.</summary>
    public string TitleOverrideLocalizationKey { get; set; } = null!;

    /// <summary>Localisation key that replaces the amount text there.</summary>
    public string CardAmountOverrideLocalizationKey { get; set; } = null!;
}
