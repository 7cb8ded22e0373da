namespace Ashmere.Model;

using System.Globalization;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>
/// Mission points change their subtype in cycles. Each point starts its cycles at a time of its own, so that they don't
/// all change at once.
/// </summary>
public static class MissionModelHelpers
{
    public static int GetMissionSubtypeCycleMs(Ged ged, MissionType missionType)
    {
        var placement = ged.Find<MissionPlacement>(missionType.ToString())
            ?? throw new Exception($"Could not find mission placement for type {missionType}");
        return Math.Max(1, placement.MissionSubtypeMinutes * 60000);
    }

    public static long GetSubtypeCycleOffsetMs(Ged ged, MissionType missionType, string id) =>
        (uint)id.GetFnv1aHashCode() % GetMissionSubtypeCycleMs(ged, missionType);

    public static long GetSubtypeCycleNumber(long now, Ged ged, MissionType missionType, string id) =>
        (now + GetSubtypeCycleOffsetMs(ged, missionType, id)) / GetMissionSubtypeCycleMs(ged, missionType);

    public static long GetNextSubtypeChangeTimestamp(long now, Ged ged, MissionType missionType, string id)
    {
        var cycle = GetMissionSubtypeCycleMs(ged, missionType);
        var change = now + cycle - GetSubtypeCycleOffsetMs(ged, missionType, id) - now % cycle;
        return change < now ? change + cycle : change;
    }

    /// <summary>Zero for a subtype of no event; negative when the event is over or unknown.</summary>
    public static TimeSpan GetSubtypeEventTimeLeft(MissionSubtype missionSubtype, Ged ged, long utcNow)
    {
        if (string.IsNullOrEmpty(missionSubtype.EventID))
            return TimeSpan.Zero;
        return ged.Find<EventCalendar>(missionSubtype.EventID) is { } row
            ? TimeSpan.FromMilliseconds(row.StartTime + row.HookDuration * 1000 - utcNow) : TimeSpan.MinValue;
    }

    /// <summary>The subtype that the point shows.</summary>
    /// <param name="addCycle">Looks that many cycles ahead.</param>
    public static MissionSubtype GetSubtype(
        long now, Ged ged, MissionType type, string id, int addCycle, int playerLevel) =>
        Draw(now, ged, type, id, addCycle, row =>
            row.MissionType == type
            && !row.IsFTUEMission
            && (row.MinPlayerXPLevel == 0
                || row.MaxPlayerXPLevel == 0
                || (row.MinPlayerXPLevel <= playerLevel && playerLevel <= row.MaxPlayerXPLevel)));

    /// <summary>The same for a bait, whose item names the subtype.</summary>
    public static MissionSubtype GetBaitSubtype(
        long now, Ged ged, MissionType type, string id, int addCycle, int playerLevel, string baitItemId) =>
        Draw(now, ged, type, id, addCycle, row => row.Id == baitItemId);

    private static MissionSubtype Draw(
        long now, Ged ged, MissionType type, string id, int addCycle, Predicate<MissionSubtype> fits)
    {
        var candidates = ged.Where<MissionSubtype>(
            row => fits(row) && GetSubtypeEventTimeLeft(row, ged, now) >= TimeSpan.Zero
                && !(ged.Find<EventCalendar>(row.EventID ?? "")?.StartTime > now));
        var cycle = GetSubtypeCycleNumber(now, ged, type, id) + addCycle;
        var seed = (id + cycle.ToString(CultureInfo.InvariantCulture)).GetFnv1aHashCode();
        return candidates[new RandomModel(seed).WeightedNext(candidates.ConvertAll(row => row.Weight))];
    }
}
