namespace Ashmere.Model.Analytics;

using Korvane.Sdk.Analytics.Model;

public sealed class SafehouseModelAnalytics(SafehouseModel safehouse)
    : Analyzable<SafehouseModel, (int RescueeCount, int Level)>(safehouse)
{
    protected override (int RescueeCount, int Level) GetCopy(SafehouseModel actual) => (actual.RescueeCount, actual.Level);

    protected override void RecordSnapshot()
    {
        recordable.RecordField(Properties.Latitude, CommandLocationInfo.GetValueForEvent(actual.Latitude));
        recordable.RecordField(Properties.Longitude, CommandLocationInfo.GetValueForEvent(actual.Longitude));
        recordable.RecordField(Properties.SafehouseId, actual.Id);
        recordable.RecordField(Properties.ModelId, actual.ItemId);
        recordable.RecordField(Properties.OwnerId, actual.OwnerId);
        recordable.RecordField(Properties.RescueeCount, actual.RescueeCount);
        recordable.RecordField(Properties.Level, actual.Level);
    }

    protected override void RecordChange()
    {
        recordable.RecordChange(Properties.RescueeCount, copy.RescueeCount, actual.RescueeCount);
        recordable.RecordChange(Properties.Level, copy.Level, actual.Level);
        if (!recordable.HasRecords)
            return;
        recordable.RecordField(Properties.Latitude, actual.Latitude);
        recordable.RecordField(Properties.Longitude, actual.Longitude);
    }

    protected override bool HasObject(SafehouseModel other) =>
        (actual.Latitude, actual.Longitude, actual.OwnerId) == (other.Latitude, other.Longitude, other.OwnerId);

    protected override int HashCode() => (actual.Latitude, actual.Longitude, actual.OwnerId).GetHashCode();

    public static class Properties
    {
        public const string Latitude = "locationLatitude";
        public const string Longitude = "locationLongitude";
        public const string SafehouseId = "safehouse_id";
        public const string ModelId = "model_id";
        public const string OwnerId = "owner_id";
        public const string RescueeCount = "rescuee_count";
        public const string Level = "level";
    }
}
