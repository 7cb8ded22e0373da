namespace Ashmere.Model.Analytics;

using Korvane.Sdk.Analytics.Model;

/// <summary>Reports a mission whole each time, up to the report that sees it completed.</summary>
public sealed class MissionModelAnalytics(MissionModel mission) : Analyzable<MissionModel, bool>(mission)
{
    private bool _isCompleted;

    protected override bool DoRecord(MissionModel actual) => !_isCompleted;

    protected override bool GetCopy(MissionModel actual) => false;

    protected override void RecordSnapshot()
    {
        recordable.RecordField("model_id", actual.Id);
        recordable.RecordField("type", actual.Type.ToString());
        recordable.RecordField("visit_player_power_level", actual.VisitPlayerPowerLevel);
        recordable.RecordField("start_level", actual.StartLevel);
        recordable.RecordField("current_level", actual.CurrentLevel);
        recordable.RecordField("tier", actual.Tier);
        recordable.RecordField("tier_count", actual.TierCount);
        recordable.RecordField("layout_id", actual.LayoutId);
        recordable.RecordField("subtype_id", actual.MissionSubtypeId);
        recordable.RecordField("flavor_id", actual.FlavorId);
        recordable.RecordField("longitude", CommandLocationInfo.GetValueForEvent(actual.Longitude));
        recordable.RecordField("latitude", CommandLocationInfo.GetValueForEvent(actual.Latitude));
        recordable.RecordField("is_completed", actual.IsCompleted());
        _isCompleted = actual.IsCompleted();
    }

    protected override void RecordChange() => RecordSnapshot();

    protected override bool HasObject(MissionModel other) => actual.Id == other.Id;

    protected override int HashCode() => actual.Id.GetHashCode();
}
