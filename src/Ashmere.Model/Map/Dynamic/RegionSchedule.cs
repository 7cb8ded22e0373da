namespace Ashmere.Model.Map.Dynamic;

/// <summary>The missions that come and go in a region on one day.</summary>
public sealed class RegionSchedule(TimeRange time, MissionSchedule[] missionSchedules, MissionSchedule[] sharedMissionSchedules)
{
    /// <summary>From the start of the day until its last missions are gone.</summary>
    public TimeRange Time { get; } = time;

    /// <summary>The places kept for the storyline.</summary>
    public MissionSchedule[] MissionSchedules { get; } = missionSchedules;

    /// <summary>The places of all other missions.</summary>
    public MissionSchedule[] SharedMissionSchedules { get; } = sharedMissionSchedules;

    /// <summary>The next day, with what lasts from this one.</summary>
    public RegionSchedule MergeInto(RegionSchedule target)
    {
        return new RegionSchedule(
            target.Time,
            Merge(MissionSchedules, target.MissionSchedules),
            Merge(SharedMissionSchedules, target.SharedMissionSchedules));

        MissionSchedule[] Merge(MissionSchedule[] from, MissionSchedule[] to) =>
            [.. from.Zip(to, (previous, next) => previous.MergeInto(next, target.Time.Start))];
    }
}
