namespace Ashmere.UX;

/// <summary>A product on the trader's shelves.</summary>
public sealed class ShopProductDataItem
{
    public ShopProductDataItem()
    {
    }

    public ShopProductDataItem(ShopProduct product, List<Gacha> gachaList, bool isEventProduct, string? eventId) =>
        (ShopProduct, GachaList, IsEventProduct, EventId) = (product, gachaList, isEventProduct, eventId);

    /// <summary>Already the substitute, if there is one.</summary>
    public ShopProduct ShopProduct { get; set; } = null!;

    /// <summary>What it holds at the player's level.</summary>
    public List<Gacha> GachaList { get; set; } = [];

    public bool IsEventProduct { get; set; }
    public string? EventId { get; set; }

    /// <summary>Counts through all sections that show as one.</summary>
    public int SectionRowIndex { get; set; }

    public int CollectibleCardAmount => GetDropItems().Count(drop => drop.Item.Category == ItemCategory.Collectible);

    public IEnumerable<Gacha_DropItem> GetDropItems() => GachaList.SelectMany(gacha => gacha.DropItem ?? []);
}
