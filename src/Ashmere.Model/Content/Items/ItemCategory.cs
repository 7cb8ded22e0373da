namespace Ashmere.Model.Content;

/// <summary>How an item is presented and kept.</summary>
public enum ItemCategory
{
    Currency = 0,
    Collectible = 1,
    Consumable = 2,
    Invisible = 3,
    Vanity = 4,
    MustBuy = 5,
}
