namespace Ashmere.UX.Popup;

/// <summary>What lies in a chest beside its cards, such as coins.</summary>
public sealed record ChestExtra(Sprite? Icon)
{
    public static bool Is(Item item) => item.Type is not (ItemType.Weapon or ItemType.Hero or ItemType.Perk);

    public static List<ChestExtra> Of(Gacha? chest, PlayerModel player) => chest == null
        ? []
        : [.. chest.DropItem.Where(drop => Is(drop.Item) && player.HasUseFor(drop.Item.Id)).Select(drop => new ChestExtra(SpriteDefinitions.Instance.Get(drop.Item.Id)))];
}
