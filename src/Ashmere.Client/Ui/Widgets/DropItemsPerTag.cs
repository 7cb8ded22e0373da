namespace Ashmere.UX;

/// <summary>What a chest holds besides cards.</summary>
public sealed record DropItemsPerTag(string Tag)
{
    public Dictionary<Item, int> DropItemToAmountMap { get; } = [];
}
