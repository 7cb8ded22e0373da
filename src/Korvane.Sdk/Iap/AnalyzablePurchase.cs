/*
 * Adapts a Purchase to IAnalyzable; the view it gives wraps the same Purchase object in another
 * wrapper.
 */
namespace Korvane.Sdk.Iap;

using Korvane.Sdk.Analytics.Model;
using Vexo.Sdk;

public sealed class AnalyzablePurchase(Purchase purchase) : IAnalyzable
{
    public Purchase Purchase { get; } = purchase;

    public IEmitsRecords GetAnalyticsView() => new PurchaseAnalytics(new AnalyzablePurchase(Purchase));

    public void DeleteAnalyticsView()
    {
    }
}
