namespace Ashmere.Model.Analytics;

using Korvane.Sdk.Analytics.Model;

public sealed class SubscriptionModelAnalytics(ProductSubscription subscription)
    : Analyzable<ProductSubscription, long>(subscription)
{
    public const string ModelId = "model_id";
    public const string ExpirationDate = "expiration_date";

    protected override long GetCopy(ProductSubscription actual) => actual.ExpirationDate;

    protected override void RecordSnapshot()
    {
        recordable.RecordField(ModelId, actual.Id);
        recordable.RecordField(ExpirationDate, actual.ExpirationDate);
    }

    protected override void RecordChange()
    {
        recordable.RecordChange(ExpirationDate, copy, actual.ExpirationDate);
        if (recordable.HasRecords)
            recordable.RecordField(ModelId, actual.Id);
    }

    protected override bool HasObject(ProductSubscription other) => actual.Id == other.Id;

    protected override int HashCode() => actual.Id.GetHashCode();
}
