namespace Korvane.Sdk.Iap;

using Vexo.Sdk;

/// <summary>For devices without a store, such as a desk: nothing is sold for money there.</summary>
public sealed class NoStore : IStore
{
    public string Name => "no store";

    public void Start(IReadOnlyCollection<StoreProduct> products, IStoreListener listener) => listener.OnStoreFailed(StoreFault.PurchasingUnavailable);

    public StoreItem? GetItem(string storeProductId) => null;

    public void Purchase(string storeProductId)
    {
    }

    public void Confirm(StoreReceipt receipt)
    {
    }
}
