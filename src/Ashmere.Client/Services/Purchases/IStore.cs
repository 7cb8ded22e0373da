namespace Korvane.Sdk.Iap;

using Vexo.Sdk;

/// <summary>The store of a device. It answers on the main thread.</summary>
public interface IStore
{
    string Name { get; }

    /// <summary>Asks for the products by their ids of the store. All are used up by being bought.</summary>
    void Start(IReadOnlyCollection<StoreProduct> products, IStoreListener listener);

    StoreItem? GetItem(string storeProductId);

    /// <summary>Shows the store's own dialog.</summary>
    void Purchase(string storeProductId);

    /// <summary>Until this is called for a purchase, the store reports it again after each start.</summary>
    void Confirm(StoreReceipt receipt);
}

public interface IStoreListener
{
    void OnStoreReady();

    void OnStoreFailed(StoreFault fault);

    /// <summary>The player has paid. Answers whether the store has to wait for <see cref="IStore.Confirm"/>.</summary>
    bool OnPurchased(StoreReceipt receipt);

    void OnPurchaseFailed(string storeProductId, StorePurchaseFault reason);
}

/// <summary>A product as the device's store offers it.</summary>
/// <param name="StoreProductId">The store's own id.</param>
/// <param name="PriceText">In the player's currency and language.</param>
/// <param name="Price">The number in it.</param>
/// <param name="Currency">Its ISO code.</param>
public sealed record StoreItem(string StoreProductId, string PriceText, decimal Price, string Currency);

/// <summary>A purchase that was paid.</summary>
/// <param name="Item">What was bought.</param>
/// <param name="TransactionId">The store's id of the purchase.</param>
/// <param name="Proof">What the store has signed, for the backend to check.</param>
public sealed record StoreReceipt(StoreItem Item, string TransactionId, string Proof);

/// <summary>Why a store can't be used.</summary>
public enum StoreFault
{
    PurchasingUnavailable = 0,
    NoProductsAvailable = 1,
    AppNotKnown = 2,
}

/// <summary>Why a purchase didn't come about. Texts end with these names.</summary>
public enum StorePurchaseFault
{
    PurchasingUnavailable = 0,
    ExistingPurchasePending = 1,
    ProductUnavailable = 2,
    SignatureInvalid = 3,
    UserCancelled = 4,
    PaymentDeclined = 5,
    DuplicateTransaction = 6,
    Unknown = 7,
}
