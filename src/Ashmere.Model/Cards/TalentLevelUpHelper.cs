namespace Ashmere.Model;

using Ashmere.Model.Content;

public static class TalentLevelUpHelper
{
    /// <summary>The tokens that unlock the next talent of a card.</summary>
    public static int GetLevelUpCost(Ged ged, ItemRarity rarity) => ged.GetConfig<int>($"Talents.LevelUpCost{rarity}");

    /// <summary>Whether the player can unlock another talent of that hero or weapon now.</summary>
    public static bool CanPay(Ged ged, PlayerModel player, ItemModel card)
    {
        var item = ged.Get<Item>(card.Id);
        var (all, unlocked, token) = item.Type == ItemType.Hero
            ? (ged.Find<Hero>(card.Id)?.Talents?.Count, player.GetHeroTalentUnlocks(card.Id), CurrencyHelpers.LevelUpHeroToken)
            : (ged.Find<Weapon>(card.Id)?.Talents?.Count, player.GetWeaponTalentUnlocks(card.Id), CurrencyHelpers.LevelUpWeaponToken);
        return unlocked < all && player.Level >= ged.GetConfig<int>("Talents.RequiredLevel") && player.GetItemAmount(token) >= GetLevelUpCost(ged, item.Rarity);
    }
}
