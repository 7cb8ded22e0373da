namespace Ashmere.Model.Content;

/// <summary>One gacha of a product.</summary>
public sealed class ShopProduct_Content : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The Name of the gacha, generated at the player's level when the product is bought.</summary>
    public string GachaName { get; set; } = null!;
}
