namespace Ashmere.Model.Content;

/// <summary>How rare a card is; selects its upgrade costs and its power.</summary>
public enum ItemRarity
{
    Common = 0,
    Rare = 1,
    Epic = 2,
    Legendary = 3,
}
