namespace Ashmere.Model;

public sealed class ProductSubscriptionHistoryItem
{
    public SubscriptionActionType ActionType;
    public long ActionDate;

    /// <summary>Whole days.</summary>
    public int Amount;

    /// <summary>The end of the subscription after the action.</summary>
    public long ExpirationDate;
}
