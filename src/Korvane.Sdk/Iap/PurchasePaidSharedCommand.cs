namespace Vexo.Sdk.Iap;

/// <summary>
/// The store completed a purchase. The store may say so more than once, and also for a purchase of an earlier session.
/// </summary>
public sealed class PurchasePaidSharedCommand : WalletSharedCommand
{
    public Guid TransactionId;

    /// <summary>Whether the transaction id is that of a purchase which the running session started.</summary>
    public bool IsFromThisSession;

    public PurchaseProduct Product = null!;

    public PurchaseReceipt Receipt = null!;

    public PurchasePaidSharedCommand()
    {
    }

    public PurchasePaidSharedCommand(
        Guid transactionId, bool isFromThisSession, PurchaseProduct product, PurchaseReceipt receipt)
    {
        TransactionId = transactionId;
        IsFromThisSession = isFromThisSession;
        Product = product;
        Receipt = receipt;
    }

    protected override Purchase? Execute(WalletModel wallet, ICommandExecutionContext2 context)
    {
        // A paid purchase must never be lost, so a record that is gone is replaced.
        var purchase = (IsFromThisSession ? wallet.GetPurchase(TransactionId) : null)
            ?? wallet.FindPurchase(Product.StoreProductId, Receipt.StoreTransactionId)
            ?? wallet.FindPurchase(Product.StoreProductId, null);
        if (purchase == null)
            wallet.AddPurchase(purchase = Purchase.Create(Product, TransactionId));
        if (purchase.Receipt != null)
            return null;

        purchase.Receipt = Receipt;
        wallet.SetPurchaseStatus(purchase.TransactionId, PurchaseStatus.Valid);
        return purchase;
    }
}
