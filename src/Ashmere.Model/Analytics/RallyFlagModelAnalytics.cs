namespace Ashmere.Model.Analytics;

using Korvane.Sdk.Analytics.Model;

public sealed class RallyFlagModelAnalytics(RallyFlagModel flag) : Analyzable<RallyFlagModel, bool>(flag)
{
    protected override bool GetCopy(RallyFlagModel actual) => true;

    protected override void RecordSnapshot()
    {
        recordable.RecordField(Properties.Latitude, CommandLocationInfo.GetValueForEvent(actual.Latitude));
        recordable.RecordField(Properties.Longitude, CommandLocationInfo.GetValueForEvent(actual.Longitude));
        recordable.RecordField(Properties.RallyFlagId, actual.Id);
        recordable.RecordField(Properties.ModelId, actual.ItemId);
        recordable.RecordField(Properties.OwnerId, actual.OwnerId);
        recordable.RecordField(Properties.GuildId, actual.GuildId);
        recordable.RecordField(Properties.DisplayName, actual.DisplayName);
        recordable.RecordField(Properties.DisplayLocality, actual.DisplayLocality);
    }

    protected override void RecordChange()
    {
        if (!recordable.HasRecords)
            return;
        recordable.RecordField(Properties.Latitude, actual.Latitude);
        recordable.RecordField(Properties.Longitude, actual.Longitude);
    }

    protected override bool HasObject(RallyFlagModel other) =>
        (actual.Latitude, actual.Longitude, actual.OwnerId) == (other.Latitude, other.Longitude, other.OwnerId);

    protected override int HashCode() => (actual.Latitude, actual.Longitude, actual.OwnerId).GetHashCode();

    public static class Properties
    {
        public const string Latitude = "locationLatitude";
        public const string Longitude = "locationLongitude";
        public const string RallyFlagId = "rallyFlag_id";
        public const string ModelId = "model_id";
        public const string OwnerId = "owner_id";
        public const string GuildId = "guild_id";
        public const string DisplayName = "display_name";
        public const string DisplayLocality = "display_locality";
    }
}
