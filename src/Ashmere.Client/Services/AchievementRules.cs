namespace Ashmere.Client.Services;

/// <summary>What counts for an achievement.</summary>
internal static class AchievementRules
{
    public const string Level = "ReachXPLevelState", Power = "ReachCardPower", Collection = "CollectCardState";

    /// <summary>How far the player has come towards the threshold.</summary>
    public static int Measure(this Achievement achievement, PlayerModel player) => achievement.QuestHook switch
    {
        Level => player.Level,
        Power => player.Inventory.Where(item => item.Find()?.Category == ItemCategory.Collectible && achievement.CountsPowerOf(item))
            .Max(item => (int?)PlayerModelHelpers.GetPowerDisplayValue(item, Ged.Instance)) ?? 0,
        Collection when Ged.Instance.Find<Item>(achievement.CardRequirement) is { Category: ItemCategory.Currency } currency => player.GetItemAmount(currency.Id),
        Collection => player.Inventory.Count(item => item.HasTag(achievement.CardRequirement)),
        _ => 0,
    };

    public static bool CountsPowerOf(this Achievement achievement, ItemModel item) => achievement.CardRequirement switch
    {
        "AnyWeapon" => item.Find()?.Type == ItemType.Weapon,
        "AnyHero" => item.Find()?.Type == ItemType.Hero,
        _ => true,
    };

    public static Item? Find(this ItemModel item) => Ged.Instance.Find<Item>(item.Id);

    public static bool HasTag(this ItemModel item, string tag) => item.Find()?.Tags?.Contains(tag, StringComparison.Ordinal) == true;
}
