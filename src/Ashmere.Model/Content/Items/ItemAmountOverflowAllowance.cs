namespace Ashmere.Model.Content;

/// <summary>
/// An exception to an item's cap. Its Id is the id of the item it concerns; the table is searched by that id.
/// </summary>
public sealed class ItemAmountOverflowAllowance : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>
    /// In which case the item may exceed its cap; the inventory rules test it against the source of the reward
    /// (NotStashOriginated against one source, NotRegenOriginated against another), and any value other than None lifts
    /// the cap check that takes overflow into account.
    /// </summary>
    public ItemAmountOverflowAllowanceCondition Condition { get; set; }
}
