namespace Korvane.Sdk.Iap;

using Vexo.Sdk;

/// <summary>Purchases with real money, in the store of the device.</summary>
public interface IPurchaseManager
{
    /// <summary>The store is ready, and the player's wallet known.</summary>
    event Action? Initialized;

    event Action<StoreFault>? InitializationFailed;
    event Action<PurchaseCompletedEvent>? PurchaseCompleted;
    event Action<PurchaseFailedEvent>? PurchaseFailed;

    /// <param name="consumeCommandFactory">Makes the command that delivers what was paid for.</param>
    /// <param name="useFakeStore">Sells in a test store instead of the device's.</param>
    void Initialize(IConsumePurchaseCommandFactory consumeCommandFactory, bool useFakeStore);

    bool CanMakePurchases();

    /// <summary>Fails before the store is ready, as does <see cref="GetProduct"/>.</summary>
    bool HasProduct(Guid productId);

    StoreItem? GetProduct(Guid productId);

    IReadOnlyDictionary<Guid, StoreProduct> GetAllStoreProducts();

    /// <summary>Answers the id of the transaction at once. The store's dialog shows later.</summary>
    Guid StartPurchase(Guid productId, string contentItemId);

    int GetValidPurchaseCount();

    double GetTotalPurchaseUsdValue();

    Purchase? FindPurchase(string? productId, string? purchaseId);

    Purchase? GetPurchase(Guid purchaseId);
}
