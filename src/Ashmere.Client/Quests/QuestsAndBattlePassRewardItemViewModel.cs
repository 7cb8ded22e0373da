namespace Ashmere.UX.ViewModel;

/// <summary>One thing of a reward that is still to come. Of cards that are drawn by chance only the rarity shows.</summary>
public sealed class QuestsAndBattlePassRewardItemViewModel : ViewModelBase
{
    private const float SecondsOfTooltip = 2;

    public QuestsAndBattlePassRewardItemViewModel(ItemModel item, bool isGuaranteed)
    {
        (UiTargetName, Amount) = (item.Id, $"x{item.Amount}");
        var row = Ged.Instance.Get<Item>(item.Id);
        IsCard = row.Category == ItemCategory.Collectible || TagHelpers.FitsTag(row.Tags, "DisplayItemIconAsACard");
        var isHidden = row.Category == ItemCategory.Collectible && !isGuaranteed;
        Middle = isHidden ? Sprites.GetSmallIcon($"CardBack{row.Rarity}") : Sprites.GetIcon(item.Id);
        Front = IsCard ? Sprites.GetSmallIcon($"CardFrame{row.Rarity}") : null;
        Name = Ged.Instance.Find<GuildReward>(item.Id) != null ? GetText($"{item.Id}.TooltipText")
            : isGuaranteed ? GetText($"{item.Id}.Name")
            : GetText($"Any{row.Rarity}Card.Name");
    }

    /// <summary>The chest that holds all of it.</summary>
    public QuestsAndBattlePassRewardItemViewModel(GachaModel reward, Gacha chest)
    {
        (UiTargetName, Amount) = (reward.ID ?? "", "x1");
        (Middle, Name) = (Sprites.GetIcon(chest.ChestObject), GetText(chest.DisplayName));
        IsChest = true;
    }

    public string UiTargetName { get; }
    public string Name { get; }
    public string Amount { get; }
    public bool IsCard { get; }
    public bool IsChest { get; }
    public Sprite? Middle { get; }

    /// <summary>The frame of a card.</summary>
    public Sprite? Front { get; }

    private static SpriteDefinitions Sprites => SpriteDefinitions.Instance;

    public void OnClick(SceneObject anchor) => Tooltip.ExplainAbove(anchor, Name, SecondsOfTooltip);

    private static string GetText(string id) => Localization.Instance.GetText(id);
}
