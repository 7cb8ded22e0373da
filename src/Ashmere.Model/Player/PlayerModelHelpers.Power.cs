namespace Ashmere.Model;

using Ashmere.Model.Content;

// How strong the player is. Halves are rounded to the even number.
public static partial class PlayerModelHelpers
{
    public static float GetPowerLevel(ItemModel item, Ged ged)
    {
        var row = ged.Get<Item>(item.Id);
        return (float)PowerCurveHelpers.GetPower(
            item.Level, row.Rarity, ged, row.CustomStartPower, row.CustomStartPowerNormalizationLevel);
    }

    /// <summary>0 for a card that the player doesn't have.</summary>
    public static float GetPowerLevel(this PlayerModel player, string? cardId, Ged ged) =>
        player.GetItem(cardId) is { } card ? GetPowerLevel(card, ged) : 0;

    /// <summary>The number that players see.</summary>
    public static int GetPowerDisplayValue(ItemModel item, Ged ged) =>
        PowerCurveHelpers.GetPowerDisplayValue(item.Level, ged.Get<Item>(item.Id), ged);

    /// <summary>The player's strength by the best cards owned; -1 without a player or game data.</summary>
    public static int GetPowerLevel(PlayerModel? player, Ged? ged)
    {
        if (player == null || ged == null)
            return -1;

        var weapons = GetPowerOfBest(player, ged, ItemType.Weapon);
        var heroes = GetPowerOfBest(player, ged, ItemType.Hero);
        return (int)Math.Round((double)((Math.Max(weapons, 1) + Math.Max(heroes, 1)) * 0.5f));
    }

    /// <summary>The average power of the strongest cards, without the very strongest.</summary>
    public static float CalculatePowerLevel(List<ItemModel> items, Ged ged, int cardsToTake, int cardsToIgnore)
    {
        var powers = items.ConvertAll(item => GetPowerLevel(item, ged)).OrderDescending().Take(Math.Max(1, cardsToTake)).ToList();
        return powers.Skip(Math.Min(cardsToIgnore, powers.Count - 1)).Average();
    }

    /// <summary>The strength of the equipped companion and weapon.</summary>
    public static int GetCurrentPowerLevel(this PlayerModel player, Ged ged) =>
        player.GetCurrentPowerLevel(ged, null, null);

    /// <summary>The same with other items in place of those equipped, if the player has them.</summary>
    public static int GetCurrentPowerLevel(
        this PlayerModel player, Ged ged, string? preferredCompanionId, string? preferredWeaponId) =>
        GetLoadout(player, preferredCompanionId, preferredWeaponId) is ({ } companion, { } weapon)
            ? ToWholeLevel(GetPowerLevel(companion, ged) + GetPowerLevel(weapon, ged)) : 1;

    /// <summary>The numbers that players see on both cards, added up.</summary>
    public static int GetCurrentPowerDisplayValue(
        this PlayerModel player, Ged ged, string? preferredCompanionId, string? preferredWeaponId) =>
        GetLoadout(player, preferredCompanionId, preferredWeaponId) is ({ } companion, { } weapon) ? GetPowerDisplayValue(companion, ged) + GetPowerDisplayValue(weapon, ged) : 20;

    /// <param name="members">At least one.</param>
    public static float GetTeamPowerLevel(Ged ged, List<ItemModel> members)
    {
        var sum = 0f;
        foreach (var member in members)
            sum += GetPowerLevel(member, ged);
        return sum / members.Count;
    }

    /// <summary>The number that players see.</summary>
    public static int GetTeamPowerDisplayValue(Ged ged, List<ItemModel> members) =>
        (int)Math.Round((double)(GetTeamPowerLevel(ged, members) * 10));

    /// <summary>The strength of the attack team and the equipped weapon.</summary>
    public static int GetCurrentTeamPowerLevel(this PlayerModel player, Ged ged) =>
        GetTeamPowerLevel(player, ged, player.AttackTeam, player.CurrentWeaponId);

    /// <summary>The same with other heroes, as far as the player has them, and another weapon.</summary>
    public static int GetCurrentTeamPowerLevel(
        this PlayerModel player, Ged ged, List<string>? companionIds, string? weaponId) =>
        companionIds is not { Count: > 0 } || string.IsNullOrEmpty(weaponId)
            ? 1 : GetTeamPowerLevel(player, ged, player.ReplaceMissingHeroes(companionIds), weaponId);

    /// <summary>The id of the strongest card of that type; the empty text and level -1 without one.</summary>
    public static string GetBestCardId(this PlayerModel player, Ged ged, out int level, ItemType itemType)
    {
        ItemModel? best = null;
        var bestRank = (Power: 0f, Rarity: (ItemRarity)int.MaxValue, UnlockLevel: int.MaxValue);
        foreach (var card in player.FilterItemsWith(ged, itemType))
        {
            var row = ged.Get<Item>(card.Id);
            var rank = (GetPowerLevel(card, ged), row.Rarity, row.UnlockLevel);
            if (rank.CompareTo(bestRank) > 0)
                (best, bestRank) = (card, rank);
        }
        level = best?.Level ?? -1;
        return best?.Id ?? "";
    }

    /// <summary>The attack team with the heroes that a mission asks for. Those in the team keep their place.</summary>
    public static List<string> GetAttackTeam(this PlayerModel player, List<string>? forcedCompanionIds)
    {
        var team = new string?[player.AttackTeam.Count];
        foreach (var id in forcedCompanionIds ?? [])
            if (player.AttackTeam.IndexOf(id) is >= 0 and var slot)
                team[slot] = id;
        foreach (var id in forcedCompanionIds ?? [])
            if (!player.AttackTeam.Contains(id) && Array.IndexOf(team, null) is >= 0 and var slot)
                team[slot] = id;
        return [.. team.Select((id, slot) => id ?? player.AttackTeam[slot])];
    }

    /// <summary>The same, but only with heroes that the player has.</summary>
    public static List<string> GetAttackTeamInInventory(this PlayerModel player, List<string>? forcedCompanionIds) =>
        player.ReplaceMissingHeroes(player.GetAttackTeam(forcedCompanionIds));

    private static List<string> ReplaceMissingHeroes(this PlayerModel player, List<string> heroIds) =>
        [.. heroIds.Select((id, slot) => player.GetItemIdIfAvailable(id, player.AttackTeam[slot]))];

    private static float GetPowerOfBest(PlayerModel player, Ged ged, ItemType type)
    {
        var cards = player.FilterItemsWith(ged, type);
        return cards.Count == 0 ? 0 : CalculatePowerLevel(
            cards,
            ged,
            ged.GetConfig<int>($"Economy.PlayerPowerLevel.NumberOf{type}TopCards"),
            ged.GetConfig<int>($"Economy.PlayerPowerLevel.NumberOf{type}TopCardsToDiscard"));
    }

    /// <summary>Every marker on the map asks for it in each frame, so that makes no garbage.</summary>
    private static (ItemModel? Companion, ItemModel? Weapon) GetLoadout(PlayerModel player, string? companionId, string? weaponId) =>
        (GetPreferred(player, companionId) ?? player.GetCurrentCompanionItem(), GetPreferred(player, weaponId) ?? player.GetCurrentWeaponItem());

    private static ItemModel? GetPreferred(PlayerModel player, string? id) =>
        string.IsNullOrEmpty(id) ? null : player.GetItem(id);

    private static int GetTeamPowerLevel(PlayerModel player, Ged ged, List<string> heroIds, string? weaponId)
    {
        var weapon = player.GetItem(weaponId);
        return weapon == null || heroIds.Count == 0
            ? 1 : ToWholeLevel(GetTeamPowerLevel(ged, heroIds.ConvertAll(id => player.GetItem(id)!)) + GetPowerLevel(weapon, ged));
    }

    private static int ToWholeLevel(float powerOfTwo) => Math.Max(1, (int)Math.Round(powerOfTwo * 0.5));
}
