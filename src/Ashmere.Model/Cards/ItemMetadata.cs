namespace Ashmere.Model;

public struct ItemMetadata(bool isDropItem)
{
    /// <summary>Whether the item is one that the reward always holds.</summary>
    public bool IsDropItem = isDropItem;
}
