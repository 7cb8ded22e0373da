/*
 * Fills the panel that shows a chest's cards, guarantees, tokens and wildcards. Two static
 * builders first boil a gacha down to amounts: one takes the cards and the guaranteed rarities,
 * the other adds up the further drops per item. SetContent then writes both results to the widgets
 * and hands a drop map that isn't empty on to ShowDropItems. The builders touch no widget, so the
 * content can be built before there is a panel for it.
 */
namespace Ashmere.UX;

/// <summary>Tells what a chest holds: cards, what is certain among them, tokens and wildcards.</summary>
public sealed class TierRewardInfo : SceneComponent
{
    /// <summary>
    /// The rarities whose guaranteed amount is looked up. One that is missing here gets no entry in
    /// the guarantees built below, so an indicator for it stays off.
    /// </summary>
    private static readonly ItemRarity[] s_promised = [ItemRarity.Legendary, ItemRarity.Epic, ItemRarity.Rare];

    public UiImage ProductIcon { get; set; } = null!;
    public UiText ProductDescription { get; set; } = null!;
    public UiText AmountText { get; set; } = null!;
    public RarityIndicator[] RarityIndicators { get; set; } = [];

    /// <summary>With the next three: shows tokens of a season, where the screen has a place for them.</summary>
    public SceneObject? TokenObject { get; set; }

    public UiImage? TokenIcon { get; set; }
    public UiText? TokenDescription { get; set; }
    public UiText? TokenAmountText { get; set; }

    /// <summary>With its text: shows legendary wildcards, where the screen has a place for them.</summary>
    public SceneObject? WildcardsObject { get; set; }

    public UiText? WildcardsText { get; set; }
    public UiText? Title { get; set; }
    public UiImage? GachaImage { get; set; }

    public static AmountAndGuaranteesPerTag BuildCardContentForGacha(Gacha gacha)
    {
        var cards = new AmountAndGuaranteesPerTag(gacha.Tags, gacha.Amount);
        foreach (var rarity in s_promised)
        {
            // A rarity with nothing certain must stay out of the map, because SetContent switches
            // an indicator on by the presence of the key and not by the amount.
            if (GachaGenerator.GetGuaranteedAmount(gacha, rarity) is > 0 and var certain)
                cards.Guarantees.Add(rarity, certain);
        }

        return cards;
    }

    public static DropItemsPerTag BuildDropItemContentForGacha(Gacha gacha)
    {
        var drops = new DropItemsPerTag(gacha.Tags);
        // A gacha without a drop list gives an empty map. An item listed twice is added up: 5 and
        // then 3 of it end as 8.
        foreach (var drop in gacha.DropItem ?? [])
            drops.DropItemToAmountMap[drop.Item] = drops.DropItemToAmountMap.GetValueOrDefault(drop.Item) + drop.Amount;
        return drops;
    }

    public void SetContent(AmountAndGuaranteesPerTag amountAndGuarantees, DropItemsPerTag? dropItemsPerTag, string titleText, Sprite? gachaSprite)
    {
        var tag = amountAndGuarantees.Tag;
        ProductIcon.Sprite = SpriteDefinitions.Instance.GetSmallIcon(tag) ?? SpriteDefinitions.Instance.GetSmallIcon("CardGacha");
        ProductDescription.Text = amountAndGuarantees.Describe(StoryManager.Instance.Player);
        AmountText.Text = Amount(amountAndGuarantees.Amount);
        foreach (var indicator in RarityIndicators)
        {
            // When the rarity is missing, TryGetValue sets certain to 0, so the indicator is
            // hidden and its text is left alone.
            indicator.IndicatorObject.Active = amountAndGuarantees.Guarantees.TryGetValue(indicator.Rarity, out var certain);
            if (certain > 0)
                indicator.Text.Text = Localization.Instance.GetText("Shop.RarityAmount." + indicator.Rarity, certain);
        }

        if (Title != null)
            Title.Text = titleText;
        if (GachaImage != null)
            GachaImage.Sprite = gachaSprite;
        if (dropItemsPerTag is { DropItemToAmountMap.Count: > 0 })
            ShowDropItems(dropItemsPerTag.DropItemToAmountMap);
    }

    private static string Amount(int amount) => Localization.Instance.GetText("GenericAmount", amount);

    private void ShowDropItems(Dictionary<Item, int> drops)
    {
        // Both places are cleared first, since the loop below only switches on what it finds among
        // the drops.
        if (TokenObject != null)
            TokenObject.Active = false;
        if (WildcardsObject != null)
            WildcardsObject.Active = false;
        foreach ((var item, var amount) in drops)
        {
            // A screen that sets TokenObject must set its icon and both texts too, as they are
            // used without a check. The same holds for WildcardsObject and its text.
            if (item.Type == ItemType.ExpiringEventToken && TokenObject != null)
            {
                TokenObject.Active = true;
                TokenDescription!.Text = Localization.Instance.GetText("SeasonTokens.Name");
                TokenAmountText!.Text = Amount(amount);
                TokenIcon!.Sprite = SpriteDefinitions.Instance.GetSmallIcon(item.Id) ?? SpriteDefinitions.Instance.GetSmallIcon("GenericEventToken");
            }
            else if (item is { Category: ItemCategory.Consumable, Rarity: ItemRarity.Legendary } && WildcardsObject != null)
            {
                WildcardsObject.Active = true;
                WildcardsText!.Text = $"{Amount(amount)} {Localization.Instance.GetText("LegendaryWildcards.Name")}";
            }
        }
    }

    [Copied]
    public sealed class RarityIndicator
    {
        public ItemRarity Rarity { get; set; }
        public SceneObject IndicatorObject { get; set; } = null!;
        public UiText Text { get; set; } = null!;
    }
}
