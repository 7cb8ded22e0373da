/*
 * Maps a wrapped purchase to analytics fields. RecordSnapshot writes the whole state, while
 * RecordChange writes only the status before and after. HasObject and HashCode both go by the
 * transaction id, so two wrappers of one transaction count as the same object.
 */
namespace Korvane.Sdk.Iap;

using Korvane.Sdk.Analytics.Model;
using Vexo.Sdk;

/// <summary>Turns a purchase into the fields of its analytics event.</summary>
public sealed class PurchaseAnalytics(AnalyzablePurchase actual) : Analyzable<AnalyzablePurchase>(actual)
{
    /// <summary>
    /// Internal because ConsumePurchaseCommand records its transaction id under the same key.
    /// </summary>
    internal const string TransactionIdKey = "iap_TransactionId";
    private const string StatusKey = "iap_Status";

    public static Recordable GetPurchaseRecords(AnalyzablePurchase wrapper) =>
        (Recordable)wrapper.GetAnalyticsView().GetRecordable();

    /// <summary>
    /// Needs a new Purchase: wallet commands change Status in place, so a shared object would show
    /// no difference in RecordChange. Product and Receipt are still shared by reference.
    /// </summary>
    protected override AnalyzablePurchase GetCopy(AnalyzablePurchase wrapper) => new(new Purchase
    {
        TransactionId = wrapper.Purchase.TransactionId,
        Product = wrapper.Purchase.Product,
        Status = wrapper.Purchase.Status,
        Receipt = wrapper.Purchase.Receipt,
        ExceptionInfo = wrapper.Purchase.ExceptionInfo,
    });

    protected override void RecordSnapshot()
    {
        var purchase = actual.Purchase;
        recordable.RecordField(TransactionIdKey, purchase.TransactionId);
        recordable.RecordField(StatusKey, purchase.Status.ToString());
        if (purchase.Product is { } product)
        {
            recordable.RecordField("iap_ProductId", product.ProductId);
            recordable.RecordField("iap_Store", product.Store.ToString());
            recordable.RecordField("iap_StoreProductId", product.StoreProductId);
            recordable.RecordField("iap_UsdPrice", product.UsdPrice);
            recordable.RecordField("iap_ContentEntityId", product.ContentEntityId);
        }

        // Before the store completes the purchase there is no receipt, and these fields are left
        // out.
        if (purchase.Receipt is { } receipt)
        {
            recordable.RecordField("iap_ClientCurrency", receipt.ClientCurrency);
            recordable.RecordField("iap_ClientPrice", receipt.ClientPrice);
            recordable.RecordField("iap_StoreTransactionId", receipt.StoreTransactionId);
        }
    }

    /// <summary>
    /// A delivery, for example, gives "Valid" and "Consumed". A new receipt or failure reason is
    /// not part of the change.
    /// </summary>
    protected override void RecordChange() =>
        recordable.RecordChange(StatusKey, copy.Purchase.Status.ToString(), actual.Purchase.Status.ToString());

    protected override bool HasObject(AnalyzablePurchase wrapper) =>
        wrapper.Purchase.TransactionId == actual.Purchase.TransactionId;

    protected override int HashCode() => actual.Purchase.TransactionId.GetHashCode();
}
