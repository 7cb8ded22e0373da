/*
 * Lists the icon templates for two currencies, ammo and experience, each built by Sign as a tinted
 * image.
 */
namespace Ashmere.Content;

using Ashmere.Model;

public static class CollectionIcons
{
    /// <summary>Small signs in the inks of the counters that they fly to.</summary>
    public static CollectionAnimationAssetHolder Create() => new()
    {
        IconTemplates =
        [
            Sign(CurrencyHelpers.SoftCurrency, Icons.Coin, Colors.Lantern),
            Sign(CurrencyHelpers.HardCurrency, Icons.Gem, Colors.Shallows),
            Sign(CurrencyHelpers.Ammo, Icons.Ammo, Colors.Ammo),
            Sign(CurrencyHelpers.XP, Icons.Power, Colors.Lantern),
        ],
    };

    /// <summary>
    /// The type is both the template's key and its node's name, so it must be the constant from
    /// CurrencyHelpers.
    /// </summary>
    private static IconTemplate Sign(string type, VectorIcon icon, Color ink) =>
        new(type, new UiNode(type) { new UiImage { Sprite = icon, Color = ink } }.Size(64, 64));
}
