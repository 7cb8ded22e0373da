namespace Korvane.Sdk.Iap;

using Vexo.Sdk;

/// <summary>The purchases that this session began, in their order.</summary>
internal sealed class LocalTransactionStore
{
    private readonly List<(Guid TransactionId, PurchaseProduct Product)> _transactions = [];

    public void Store(Guid transactionId, PurchaseProduct product)
    {
        if (Contains(transactionId))
            throw new InvalidOperationException("TransactionId already exists");
        _transactions.Add((transactionId, product));
    }

    public bool Contains(Guid transactionId) => _transactions.Exists(entry => entry.TransactionId == transactionId);

    public bool Contains(string storeProductId) => _transactions.Exists(entry => entry.Product.StoreProductId == storeProductId);

    /// <summary>The empty id when there is none.</summary>
    public (Guid TransactionId, PurchaseProduct? Product) GetAndRemove(string storeProductId)
    {
        var found = _transactions.FindIndex(entry => entry.Product.StoreProductId == storeProductId);
        if (found < 0)
            return default;
        (Guid, PurchaseProduct) transaction = _transactions[found];
        _transactions.RemoveAt(found);
        return transaction;
    }
}
