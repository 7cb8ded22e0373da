namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Analytics.Model;

/// <summary>Upgrades of cards, paid with copies of the card and soft currency.</summary>
public static class UpgradeItemHelpers
{
    /// <summary>The cost of raising the card from that level, or null when that isn't possible.</summary>
    public static Upgrade? GetCost(Ged ged, Item itemDef, int level) =>
        ged.Upgrade?.Find(row => row.Rarity == itemDef.Rarity && row.Level == level);

    /// <summary>Whether the screens offer the upgrade of a card that the player holds <paramref name="amount"/> times.</summary>
    public static void CanUpgrade(
        Ged ged, PlayerModel player, string itemId, int amount, int level, out bool enoughCards, out bool canUpgrade)
    {
        var item = ged.Get<Item>(itemId);
        CanUpgrade(
            player.GetItem(CurrencyHelpers.SoftCurrency),
            GetCost(ged, item, level),
            GetCost(ged, item, level + 1),
            amount,
            out enoughCards,
            out canUpgrade);
    }

    /// <param name="nextCost">Null at the last level but one, where upgrades end for the screens.</param>
    public static void CanUpgrade(
        ItemModel? softCurrency, Upgrade? cost, Upgrade? nextCost, int amount, out bool enoughCards, out bool canUpgrade)
    {
        enoughCards = cost != null && nextCost != null && amount >= cost.CardGachaToUpgrade;
        canUpgrade = enoughCards && HasEnoughSoftCurrencyForUpgrade(softCurrency, cost!);
    }

    /// <summary>What to upgrade next: one of the cards that the player takes along, or else of the others. Null when he can pay for none.</summary>
    public static ItemModel? FindBest(Ged ged, PlayerModel player) =>
        FindBest(ged, player, new[] { player.CurrentWeaponId, player.CurrentCompanionId }.Concat(player.AttackTeam).Select(player.GetItem).OfType<ItemModel>())
        ?? FindBest(ged, player, player.FilterItemsWith(ged, ItemCategory.Collectible));

    /// <summary>The one that gains most power by an upgrade for which the player can pay now. Of equals, the first.</summary>
    public static ItemModel? FindBest(Ged ged, PlayerModel player, IEnumerable<ItemModel> cards) => cards.Where(card => CanPay(ged, player, card))
        .MaxBy(card => ged.Get<Item>(card.Id) is { Type: ItemType.Hero or ItemType.Weapon } row
            ? PowerCurveHelpers.GetPowerDisplayValue(card.Level + 1, row, ged) - PowerCurveHelpers.GetPowerDisplayValue(card.Level, row, ged) : 0);

    /// <summary>The strongest that the player can upgrade now. Those that fight come first.</summary>
    public static ItemModel? FindStrongest(Ged ged, PlayerModel player) =>
        player.FilterItemsWith(ged, ItemCategory.Collectible).Where(card => CanPay(ged, player, card))
            .MaxBy(card => (ged.Get<Item>(card.Id).Type != ItemType.Perk, PlayerModelHelpers.GetPowerLevel(card, ged)));

    /// <summary>Whether the player can upgrade the card now.</summary>
    public static bool CanPay(Ged ged, PlayerModel player, ItemModel card)
    {
        CanUpgrade(ged, player, card.Id, card.Amount, card.Level, out _, out var canUpgrade);
        return canUpgrade;
    }

    public static bool HasEnoughSoftCurrencyForUpgrade(ItemModel? softCurrency, Upgrade cost) =>
        softCurrency?.Amount >= cost.SoftCurrencyToUpgrade;

    /// <summary>Upgrades the card if there is a higher level and the player can pay for it; tells whether it was.</summary>
    public static bool UpgradeAndGrantXP(
        Ged ged, PlayerModel player, string upgradeItemId, IAnalyticsManager analyticsManager)
    {
        var card = player.GetItem(upgradeItemId)
            ?? throw new InvalidOperationException($"Trying to upgrade item ({upgradeItemId}) that is not owned!");
        return UpgradeAndGrantXP(
            ged,
            player,
            card,
            GetCost(ged, ged.Get<Item>(upgradeItemId), card.Level),
            player.GetItem(CurrencyHelpers.SoftCurrency),
            player.GetItem(CurrencyHelpers.XP),
            analyticsManager);
    }

    public static bool UpgradeAndGrantXP(
        Ged ged,
        PlayerModel player,
        ItemModel upgradeItem,
        Upgrade? cost,
        ItemModel? softCurrency,
        ItemModel? xpItem,
        IAnalyticsManager analyticsManager)
    {
        // The row of the highest level costs no cards.
        if (cost is not { CardGachaToUpgrade: > 0 }
            || xpItem == null
            || upgradeItem.Amount < cost.CardGachaToUpgrade
            || !HasEnoughSoftCurrencyForUpgrade(softCurrency, cost))
            return false;

        player.UpgradeItem(upgradeItem, ged);
        upgradeItem.ConsumeAmount(cost.CardGachaToUpgrade);
        softCurrency!.ConsumeAmount(cost.SoftCurrencyToUpgrade);
        xpItem.AddAmount(cost.XPGainWhenUpgraded);

        analyticsManager.RegisterAnalyzable(softCurrency, null);
        analyticsManager.RegisterAnalyzable(upgradeItem, null);
        analyticsManager.RegisterAnalyzable(xpItem, null);
        analyticsManager.Analytics.RecordField("player_current_power_level", player.GetCurrentPowerLevel(ged));
        analyticsManager.Analytics.RecordField("player_power_level", PlayerModelHelpers.GetPowerLevel(player, ged));
        return true;
    }

    /// <summary>The copies that all upgrades from that level on need.</summary>
    public static int GetCardsForFullUpgrade(Ged ged, Item itemDefinition, int fromLevel)
    {
        var count = 0;
        foreach (var row in ged.Upgrade ?? [])
            if (row.Rarity == itemDefinition.Rarity && row.Level >= fromLevel)
                count += row.CardGachaToUpgrade;
        return count;
    }
}
