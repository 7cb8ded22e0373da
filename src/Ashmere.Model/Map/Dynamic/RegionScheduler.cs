namespace Ashmere.Model.Map.Dynamic;

using Ashmere.Model.Content;

/// <summary>Tells which missions of the day a region shows.</summary>
public static class RegionScheduler
{
    /// <summary>The points that show a mission at that time, each changed to show it.</summary>
    public static List<MissionPoint> RetrieveScheduledMissionPoints(Ged ged, PlayerModel player, Region region, long timeMs)
    {
        var schedule = GetSchedule(ged, player, region, timeMs);
        var points = new List<MissionPoint>();
        foreach (var missions in schedule.MissionSchedules.Concat(schedule.SharedMissionSchedules))
            if (missions.GetItemAt(timeMs) is { } item)
            {
                var point = region.DynamicMissionPoints[missions.PointIndex];
                Apply(item, point, schedule.Time.Start);
                points.Add(point);
            }
        return points;
    }

    /// <summary>The day in which that time lies, with what lasts from the day before.</summary>
    public static RegionSchedule GetSchedule(Ged ged, PlayerModel player, Region region, long timeMs)
    {
        var scheduler = new MissionScheduler(ged, player, region);
        var today = timeMs - timeMs % TimeSpan.MillisecondsPerDay;
        return scheduler.Generate(today - TimeSpan.MillisecondsPerDay).MergeInto(scheduler.Generate(today));
    }

    private static void Apply(in MissionScheduleItem item, MissionPoint point, long startOfDayMs)
    {
        var storylineMissionUid = item.StorylineMission?.Uid ?? -1;
        var isOtherStory = point.StorylineMissionUid != storylineMissionUid;
        point.RegionId = item.RegionId;
        point.Type = item.Type;
        point.TypeIndex = item.TypeIndex;
        point.StartTimestamp = item.Time.Start;
        point.EndTimestamp = item.Time.End;
        point.StorylineMissionUid = storylineMissionUid;
        point.StorylineSubtypeId = item.StorylineMission?.SubtypeId;
        point.ForcedCompanionsIds = item.StorylineMission?.ForcedCompanionsIds;
        point.ForcedWeaponId = item.StorylineMission == null ? "" : item.StorylineMission.ForcedWeaponId;
        if (isOtherStory)
            point.Conceal(startOfDayMs, item.Uid);
        else
            point.ConcealIfNeeded(startOfDayMs, item.Uid);
    }
}
