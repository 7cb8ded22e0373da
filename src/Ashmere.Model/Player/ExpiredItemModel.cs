namespace Ashmere.Model;

/// <summary>How much of an item expired last, and when.</summary>
public sealed class ExpiredItemModel : ItemModel
{
    public long ExpirationTime;
}
