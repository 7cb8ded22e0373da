namespace Ashmere.Model.Analytics;

using Korvane.Sdk.Analytics.Model;

public sealed class ItemModelAnalytics(ItemModel item) : Analyzable<ItemModel, (int Amount, int Level)>(item)
{
    public const string ModelId = "model_id";
    public const string Amount = "amount";
    public const string Level = "level";

    protected override (int Amount, int Level) GetCopy(ItemModel actual) => (actual.Amount, actual.Level);

    protected override void RecordSnapshot()
    {
        recordable.RecordField(ModelId, actual.Id);
        recordable.RecordField(Amount, actual.Amount);
        recordable.RecordField(Level, actual.Level);
    }

    protected override void RecordChange()
    {
        recordable.RecordChange(Amount, copy.Amount, actual.Amount);
        recordable.RecordChange(Level, copy.Level, actual.Level);
        recordable.RecordDelta(Amount, copy.Amount, actual.Amount);
        recordable.RecordDelta(Level, copy.Level, actual.Level);
        if (recordable.HasRecords)
            recordable.RecordField(ModelId, actual.Id);
    }

    protected override bool HasObject(ItemModel other) => actual.Id == other.Id;

    protected override int HashCode() => actual.Id.GetHashCode();
}
