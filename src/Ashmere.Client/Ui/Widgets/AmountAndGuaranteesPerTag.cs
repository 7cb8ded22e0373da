namespace Ashmere.UX;

/// <summary>The cards that a chest holds.</summary>
/// <param name="Tag">What they have in common.</param>
/// <param name="Amount">How many cards there are.</param>
public sealed record AmountAndGuaranteesPerTag(string Tag, int Amount)
{
    public Dictionary<ItemRarity, int> Guarantees { get; } = [];
    public bool HasOnlyCollectibles { get; set; }

    /// <summary>Names the kinds of cards that the player can get so far: the first levels have no perks.</summary>
    public string Describe(PlayerModel? player)
    {
        var found = Tag.Split(' ').Where(tag => player != null && GachaGenerator.GetItemsOfTags(tag, player.Level, Ged.Instance, player).Count > 0).ToList();
        return Localization.Instance.GetText((found.Count > 0 ? string.Join(' ', found) : Tag) + ".Description");
    }
}
