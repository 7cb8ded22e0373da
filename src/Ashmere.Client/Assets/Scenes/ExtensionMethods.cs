namespace Ashmere.Client.Services;

/// <summary>Compares rewards, and leaves things to chance.</summary>
public static class ExtensionMethods
{
    /// <summary>What the player gets most out of; the first of equals.</summary>
    public static ItemModel? CalculateBestItem(this IEnumerable<ItemModel> items) => items.MaxBy(item => CalculateValue(item.Id, item.Amount));

    public static Gacha_DropItem? CalculateBestItem(this IEnumerable<Gacha_DropItem> items) => items.MaxBy(drop => CalculateValue(drop.Item.Id, drop.Amount));

    /// <summary>Cards count by their rarity; of anything else it takes hundreds to be worth one.</summary>
    public static float CalculateValue(string itemId, int amount) => Ged.Instance.Find<Item>(itemId) switch
    {
        null => 0,
        { Category: ItemCategory.Collectible } card => amount * RarityMultiplier(card.Rarity),
        _ => amount * 0.01f,
    };

    public static float RarityMultiplier(ItemRarity rarity) => rarity switch
    {
        ItemRarity.Common => 2,
        ItemRarity.Rare => 3,
        ItemRarity.Epic => 4,
        ItemRarity.Legendary => 5,
        _ => 1,
    };

    /// <summary>An index, drawn as often as its weight says among all others. 0 when nothing weighs anything.</summary>
    public static int WeightedRandom(this IReadOnlyList<int> weights, Random random)
    {
        var draw = random.Next(int.Max(weights.Sum(), 1));
        for (int i = 0, sum = 0; i < weights.Count; i++)
        {
            sum += weights[i];
            if (sum > draw)
                return i;
        }

        return 0;
    }
}
