namespace Ashmere.UX;

/// <summary>The cards that a chest holds.</summary>
/// <param name="Tag">What they have in common.</param>
/// <param name="Amount">How many cards there are.</param>
public sealed record AmountAndGuaranteesPerTag(string Tag, int Amount)
{
    public Dictionary<ItemRarity, int> Guarantees { get; } = [];
    public bool HasOnlyCollectibles { get; set; }
}
