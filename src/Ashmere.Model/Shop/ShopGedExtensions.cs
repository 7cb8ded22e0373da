namespace Ashmere.Model;

using Ashmere.Model.Content;

public static partial class ShopGedExtensions
{
    /// <summary>The sections that are open to the player.</summary>
    public static List<ShopSection> GetShopSections(this Ged ged, PlayerModel player, long time) =>
        []; // No section opens until the shop has its opening rules.
}
