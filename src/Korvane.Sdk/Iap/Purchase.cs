namespace Vexo.Sdk;

/// <summary>One record of the player's wallet.</summary>
public sealed class Purchase
{
    public Guid TransactionId { get; set; }

    public PurchaseProduct? Product { get; set; }

    public PurchaseStatus Status { get; set; }

    /// <summary>Absent until the store completes the purchase.</summary>
    public PurchaseReceipt? Receipt { get; set; }

    /// <summary>Why the delivery failed.</summary>
    public string? ExceptionInfo { get; set; }

    /// <summary>Paid, and not delivered yet, even if that was tried.</summary>
    public bool IsUndelivered => Receipt != null && Status is PurchaseStatus.Valid or PurchaseStatus.Failed;

    public static Purchase Create(StoreProduct product) => Create(product, Guid.NewGuid());

    public static Purchase Create(StoreProduct product, Guid transactionId) =>
        Create(new PurchaseProduct(product), transactionId);

    public static Purchase Create(PurchaseProduct product) => Create(product, Guid.NewGuid());

    public static Purchase Create(PurchaseProduct product, Guid transactionId) =>
        new() { TransactionId = transactionId, Product = product };
}

public enum PurchaseStatus : byte
{
    New = 0,

    /// <summary>Paid, and waiting to be delivered.</summary>
    Valid = 2,
    Failed = 3,
    Canceled = 4,

    /// <summary>Delivered.</summary>
    Consumed = 5,
}
