namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>What a player bought and unlocked in the shop. Stored apart from the player.</summary>
public sealed partial class ShopModel : Model
{
    /// <summary>One for each product that was unlocked or bought.</summary>
    public List<ShopItemModel> ItemDatas = [];

    public RandomModel? ShopGachaRandom;

    /// <summary>The record of a product, or null.</summary>
    public ShopItemModel? GetShopItemModel(string shopItemId) => ItemDatas.Find(item => item.Id == shopItemId);

    /// <summary>Unlocks the products for a limited time that the player now qualifies for.</summary>
    public void ApplyUnlockedTimeLimitedProducts(PlayerModel player, Ged ged, long time, List<ShopSection> sections)
    {
        // Empty until the shop knows its time-limited products.
    }
}
