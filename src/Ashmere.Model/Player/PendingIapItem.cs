namespace Ashmere.Model;

/// <summary>A purchase that was started and not yet delivered.</summary>
public sealed class PendingIapItem
{
    public Guid TransactionId;
    public string ShopProductId = null!;
    public long RegisterationDate;

    public PendingIapItem() { }

    public PendingIapItem(Guid transactionId, string shopProductId, long time)
    {
        TransactionId = transactionId;
        ShopProductId = shopProductId;
        RegisterationDate = time;
    }

    /// <param name="expirationTime">In seconds; -1 for never.</param>
    public bool IsExpired(long time, long expirationTime) =>
        expirationTime != -1
        && (TransactionId == Guid.Empty || time - RegisterationDate >= expirationTime * 1000);
}
