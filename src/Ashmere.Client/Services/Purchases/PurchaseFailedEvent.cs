namespace Korvane.Sdk.Iap;

/// <param name="TransactionId">Empty when this session didn't start the purchase.</param>
/// <param name="ProductId">The store's own id.</param>
/// <param name="FailureReason">Why.</param>
public sealed record PurchaseFailedEvent(Guid TransactionId, string ProductId, StorePurchaseFault FailureReason);
