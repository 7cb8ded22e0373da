namespace Ashmere.Model;

using Ashmere.Model.Content;

public static class ShopGedExtensions
{
    public static Item? GetItem(this Ged ged, string itemId) => ged.Find<Item>(itemId);

    /// <summary>The sections that are open to the player.</summary>
    public static List<ShopSection> GetShopSections(this Ged ged, PlayerModel player, long time) =>
        ged.ShopSections?.FindAll(section => section.IsOpen(player, ged, time)) ?? [];

    /// <summary>News of an event are worth showing while its shop is open.</summary>
    public static bool IsValidNewsItem(NewsItem newsItem, long utcNow, PlayerModel player, Ged ged) =>
        string.IsNullOrEmpty(newsItem.EventId) || GetEventShopHeader(newsItem, utcNow, player, ged) != null;

    /// <summary>The product that heads the shop of the event in the news, or null.</summary>
    public static ShopProduct? GetEventShopHeader(NewsItem newsItem, long utcNow, PlayerModel player, Ged ged)
    {
        if (string.IsNullOrEmpty(newsItem.EventId))
            return null;
        // An event's section is open only while the event's calendar runs.
        var section = ged.GetShopSections(player, utcNow).Find(section => section.EventId == newsItem.EventId);
        return section?.ShopItemNames
            .Select(name => ged.ShopProduct?.Find(
                product => product.Name == name && product.Style == ShopSectionButtonStyle.Header))
            .FirstOrDefault(header => header != null);
    }
}
