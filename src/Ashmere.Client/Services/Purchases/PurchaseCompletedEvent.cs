namespace Korvane.Sdk.Iap;

/// <summary>What was paid for has arrived.</summary>
public sealed record PurchaseCompletedEvent(
    Guid ProductId, Guid PurchaseId, string StoreProductId, float UsdPrice, float LocalPrice, string LocalCurrencyCode);
