/*
 * Answers questions about a player's level, soft currency and collectibles by setting his
 * inventory against the game data. Ged.Instance must be loaded first, because the level table, the
 * cap and the item lists come from it.
 */
namespace Ashmere.Test.Extensions;

using System.Globalization;

/// <summary>What tests ask about a player.</summary>
public static class PlayerModelExtension
{
    /// <summary>
    /// Row ids are levels written as numbers. An id before the match that doesn't parse as a ushort
    /// throws, and so does a level without a row.
    /// </summary>
    public static int GetXPToNextLevel(this PlayerModel player) =>
        Ged.Instance.PlayerLevel!.First(row => ushort.Parse(row.Id, CultureInfo.InvariantCulture) == player.Level).XPToNextLevel;

    /// <summary>
    /// Throws when GetItem finds no soft currency; it doesn't return 0 then.
    /// </summary>
    public static int GetSoftCurrencyAmount(this PlayerModel player) => player.GetItem(CurrencyHelpers.SoftCurrency)!.Amount;

    public static int GetSoftCurrencyCap(this PlayerModel player) => player.GetItemCap(CurrencyHelpers.SoftCurrency, Ged.Instance, GachaSource.None, false);

    public static List<ItemModel> GetCollectibles(this PlayerModel player) => player.FilterItemsWith(Ged.Instance, ItemCategory.Collectible);

    /// <summary>Of the player's level, whether he has them or not.</summary>
    public static List<Item> GetAvailableItems(this PlayerModel player) =>
        Ged.Instance.Where<Item>(item => item.Category == ItemCategory.Collectible && item.UnlockLevel <= player.Level);

    public static List<Item> GetAvailableItems(this PlayerModel player, ItemType type, ItemRarity rarity) =>
        player.GetAvailableItems().FindAll(item => item.Type == type && item.Rarity == rarity);

    public static int GetUnlockedItemCount(this PlayerModel player)
    {
        HashSet<string> available = [.. player.GetAvailableItems().Select(item => item.Id)];
        // Counts stacks and not their amounts, so a stack of 5 adds 1. Collectibles that the
        // player owns above his level are left out.
        return player.GetCollectibles().Count(stack => available.Contains(stack.Id!));
    }
}
