namespace Ashmere.Model.Content;

/// <summary>The origin of a reward that may lift an item above its cap.</summary>
public enum ItemAmountOverflowAllowanceCondition : byte
{
    None = 0,
    NotStashOriginated = 1,
    NotRegenOriginated = 2,
}
