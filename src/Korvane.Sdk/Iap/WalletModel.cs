namespace Vexo.Sdk.Iap;

/// <summary>
/// The backend's record of one player's purchases. Only the wallet's shared commands change it: the client runs them
/// on its copy when the backend sends them back.
/// </summary>
public sealed class WalletModel : SharedModel, IWalletModel
{
    /// <summary>In the order they were added.</summary>
    public List<Purchase> Purchases { get; set; } = [];

    public override bool Authorize(Guid playerId) => true;

    public Purchase? GetPurchase(Guid id) => Purchases.Find(purchase => purchase.TransactionId == id);

    public PurchaseStatus GetPurchaseStatus(Guid id) => GetExisting(id).Status;

    public void AddPurchase(Purchase purchase)
    {
        if (GetPurchase(purchase.TransactionId) != null)
            throw new InvalidOperationException("Purchase already exists");
        if (purchase.Receipt != null)
            throw new ArgumentException("Unexpected Receipt");

        Purchases.Add(purchase);
    }

    public void SetPurchaseStatus(Guid id, PurchaseStatus status)
    {
        GetExisting(id).Status = status;
        CleanupPurchases();
    }

    /// <summary>Keeps the record with its reason until the status of any purchase changes.</summary>
    public void SetPurchaseFailed(Guid id, string? text)
    {
        var purchase = GetPurchase(id)
            ?? throw new InvalidOperationException($"Purchase does not exist, id={id} exception={text}");
        purchase.Status = PurchaseStatus.Failed;
        purchase.ExceptionInfo = text;
    }

    /// <summary>
    /// The purchase that the store completed under its own transaction id; without that id, the last one of the
    /// product that still waits for the store.
    /// </summary>
    public Purchase? FindPurchase(string? storeProductId, string? storeTransactionId) =>
        string.IsNullOrEmpty(storeTransactionId)
            ? Purchases.FindLast(purchase =>
                purchase.Product?.StoreProductId == storeProductId && purchase.Status == PurchaseStatus.New)
            : Purchases.Find(purchase =>
                purchase.Product?.StoreProductId == storeProductId
                && purchase.Receipt?.StoreTransactionId == storeTransactionId);

    public int GetValidPurchaseCount() => Purchases.Count(IsPaid);

    public double GetTotalPurchaseUsdValue() => Purchases.Where(IsPaid).Sum(purchase => purchase.Product?.UsdPrice ?? 0);

    /// <summary>What was paid for stays until it is delivered.</summary>
    public void CleanupPurchases() =>
        Purchases.RemoveAll(purchase => purchase.Status is PurchaseStatus.Failed or PurchaseStatus.Canceled && !purchase.IsUndelivered);

    private static bool IsPaid(Purchase purchase) =>
        purchase.Status is PurchaseStatus.Valid or PurchaseStatus.Consumed;

    private Purchase GetExisting(Guid id) =>
        GetPurchase(id) ?? throw new InvalidOperationException($"Purchase does not exist, id={id}");
}
