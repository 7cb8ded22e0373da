namespace Bundler.Tables;

using Ashmere.Model;
using Ashmere.Model.Content;

/// <summary>
/// The celebration of a level names the cards that can be found from then on, and its chest holds the best of them: nobody is promised what he then misses.
/// Legendary ones stay a matter of luck.
/// </summary>
internal static class LevelChests
{
    private const string Name = "PlayerLevelUpGacha";

    public static void Fill(List<BuiltRecord> records)
    {
        var cards = records.Select(record => record.Record).OfType<Item>().Where(card => card.Rarity < ItemRarity.Legendary)
            .OrderByDescending(card => card.Rarity).ThenBy(card => card.Type == ItemType.Perk).ToLookup(card => card.UnlockLevel);
        foreach (var chest in records.Select(record => record.Record).OfType<Gacha>().Where(chest => chest.Name == Name))
        {
            if (cards[chest.Level].FirstOrDefault(card => TagHelpers.FitsTag(chest.Tags, card.Tags)) is { } best)
                chest.DropItem = [.. chest.DropItem ?? [], new Gacha_DropItem { Id = best.Id, Active = true, Item = best, Amount = 1 }];
        }
    }
}
