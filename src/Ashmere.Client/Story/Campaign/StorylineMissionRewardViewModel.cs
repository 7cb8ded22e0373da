namespace Ashmere.UX.Popup;

public sealed record StorylineMissionRewardViewModel(PlayerModel Player, ItemModel Item)
{
    public string Name => StorylineLocalization.GetChapterRewardItemName(Item);

    public string Amount => StorylineLocalization.GetChapterRewardItemAmountText(Item);

    /// <summary>Cards show how rare they are.</summary>
    public Sprite? Icon => Ged.Instance.Get<Item>(Item.Id) is { Category: ItemCategory.Collectible } card
        ? SpriteDefinitions.Instance.Get($"ShopCardIcon{card.Rarity}") : SpriteDefinitions.Instance.Get(Item.Id);

    public int AmountOwned => Player.GetItemAmount(Item.Id);
}
