namespace Ashmere.UX.Popup;

public sealed record StorylineMissionRewardViewModel(PlayerModel Player, ItemModel Item)
{
    public string Name => StorylineLocalization.GetChapterRewardItemName(Item);

    public string Amount => StorylineLocalization.GetChapterRewardItemAmountText(Item);

    /// <summary>What has no picture of its own shows how rare it is.</summary>
    public Sprite? Icon => SpriteDefinitions.Instance.Get(Item.Id) ?? SpriteDefinitions.Instance.Get($"ShopCardIcon{Ged.Instance.Get<Item>(Item.Id).Rarity}");

    public int AmountOwned => Player.GetItemAmount(Item.Id);
}
