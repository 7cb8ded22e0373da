namespace Bundler.Tests;

using Ashmere.Model;
using Ashmere.Model.Content;

/// <summary>
/// What chests are worth in coins to a player of that level: gems and ammunition by what the trader makes of them, cards by what they
/// bring to whoever needs no more. Experience, tokens and the like count for nothing.
/// </summary>
internal sealed class Worth(Ged ged, int playerLevel)
{
    private readonly double _gem = GetAmount(ged, "SmallPurse", playerLevel) / ged.Get<ShopProduct>("SmallPurse").PriceAmount;
    private readonly double _gemsForAmmo = ged.Get<ShopProduct>("AmmoPouch").PriceAmount / GetAmount(ged, "AmmoPouch", playerLevel);

    /// <summary>A chest that goes by the player's level.</summary>
    public int Of(string chest) => Of(chest, playerLevel);

    public int Of(string chest, int chestLevel)
    {
        var row = ged.FindGacha(chest, chestLevel) ?? throw new InvalidOperationException($"{chest} has no level {chestLevel}");
        var weights = new[] { row.CardWeightCommon, row.CardWeightRare, row.CardWeightEpic, row.CardWeightLegendary };
        var card = row.Different == 0 ? 0 : weights.Select((weight, rarity) => (double)weight * Of((ItemRarity)rarity)).Sum() / weights.Sum();
        return (int)(row.Amount * card + (row.DropItem?.Sum(drop => drop.Amount * Of(drop.Item)) ?? 0));
    }

    private double Of(Item item) => item.Id switch
    {
        CurrencyHelpers.SoftCurrency => 1,
        CurrencyHelpers.HardCurrency => _gem,
        CurrencyHelpers.Ammo => _gem * _gemsForAmmo,
        _ when item.Category == ItemCategory.Collectible => Of(item.Rarity),
        _ => ged.Find<GuildReward>(item.Id) is { } reward ? Of(reward.GachaName, 1) : 0,
    };

    private int Of(ItemRarity rarity) => GachaGenerator.GetSoftCurrencyEquivalent(ged, rarity);

    private static double GetAmount(Ged ged, string productId, int level) =>
        ged.FindGacha(ged.Get<ShopProduct>(productId).Content[0].GachaName, level)!.DropItem[0].Amount;
}
