/*
 * Reports a bait to analytics, as a full snapshot or as a change. The copy kept for comparison is
 * only the player count, so a change in any other field goes unreported by RecordChange.
 */
namespace Ashmere.Model.Analytics;

using Korvane.Sdk.Analytics.Model;

public sealed class BaitModelAnalytics(BaitModel bait) : Analyzable<BaitModel, int>(bait)
{
    protected override int GetCopy(BaitModel actual) => actual.PlayerCount;

    protected override void RecordSnapshot()
    {
        recordable.RecordField(Properties.Latitude, CommandLocationInfo.GetValueForEvent(actual.Latitude));
        recordable.RecordField(Properties.Longitude, CommandLocationInfo.GetValueForEvent(actual.Longitude));
        recordable.RecordField(Properties.BaitId, actual.Id);
        recordable.RecordField(Properties.ModelId, actual.ItemId);
        recordable.RecordField(Properties.OwnerId, actual.OwnerId);
        recordable.RecordField(Properties.PlayerCount, actual.PlayerCount);
    }

    protected override void RecordChange()
    {
        // Compares the kept count with the present one. The place is added only if this left a
        // record, so a change never consists of a place alone.
        recordable.RecordChange(Properties.PlayerCount, copy, actual.PlayerCount);
        if (!recordable.HasRecords)
            return;
        recordable.RecordField(Properties.Latitude, actual.Latitude);
        recordable.RecordField(Properties.Longitude, actual.Longitude);
    }

    /// <summary>
    /// A bait is known by place and owner, not by its Id. HashCode must use the same three fields,
    /// or equal baits could get different hashes.
    /// </summary>
    protected override bool HasObject(BaitModel other) =>
        (actual.Latitude, actual.Longitude, actual.OwnerId) == (other.Latitude, other.Longitude, other.OwnerId);

    protected override int HashCode() => (actual.Latitude, actual.Longitude, actual.OwnerId).GetHashCode();

    public static class Properties
    {
        public const string Latitude = "locationLatitude";
        public const string Longitude = "locationLongitude";
        public const string BaitId = "bait_id";
        public const string ModelId = "model_id";
        public const string OwnerId = "owner_id";
        public const string PlayerCount = "player_count";
    }
}
