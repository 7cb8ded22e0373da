namespace Ashmere.Content.Screens;

using Ashmere.Model;

/// <summary>Puts a product before the sky of the rarity that it is as good as.</summary>
public sealed class ProductLook : SceneComponent
{
    public required UiShape Ground { get; set; }
    public required UiShape Sun { get; set; }

    public ShopProduct? Product
    {
        get;
        set
        {
            field = value;
            if (value == null)
                return;
            var colors = RarityColors.Of((int)GetRarity(value));
            (Ground.Color, Ground.LowerColor, Sun.Color) = (colors.Top, colors.Bottom, colors.Sun);
        }
    }

    private static ItemRarity GetRarity(ShopProduct product) => product.SpriteId switch
    {
        _ when product.PriceCurrency == CurrencyHelpers.Free => ItemRarity.Common,
        CurrencyHelpers.HardCurrency => ItemRarity.Legendary,
        CurrencyHelpers.SoftCurrency or "ShopCardIconEpic" => ItemRarity.Epic,
        "ShopCardIconCommon" => ItemRarity.Common,
        { } id when Ged.Instance.Find<Item>(id) is { Category: ItemCategory.Collectible } item => item.Rarity,
        _ => ItemRarity.Rare,
    };
}
