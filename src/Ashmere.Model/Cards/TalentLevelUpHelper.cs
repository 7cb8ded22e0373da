namespace Ashmere.Model;

using Ashmere.Model.Content;

public static class TalentLevelUpHelper
{
    /// <summary>The tokens that unlock the next talent of a card.</summary>
    public static int GetLevelUpCost(Ged ged, ItemRarity rarity) => ged.GetConfig<int>($"Talents.LevelUpCost{rarity}");
}
