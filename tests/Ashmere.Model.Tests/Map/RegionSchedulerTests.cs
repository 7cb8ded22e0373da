namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;
using Ashmere.Model.Map;
using Ashmere.Model.Map.Dynamic;
using RandomModel = Ashmere.Model.RandomModel;

public sealed class RegionSchedulerTests
{
    private const long Minute = 60000, Today = 20000 * TestData.DayMs;

    private readonly PlayerModel _player = new();
    private readonly Ged _ged = TestData.Create(ged =>
    {
        var encounter = new MissionPlacement { Id = "Encounter" };
        ged.MissionPlacement =
        [
            encounter,
            new() { Id = "DynamicEncounter", BaseType = encounter, Dynamic = true, Priority = 2, InstancesPerDayPerKm2 = 90, InstanceLifetimeMinutes = 90 },
            new() { Id = "Stash", Dynamic = true, Priority = 1, InstancesPerDayPerKm2 = 30, InstanceLifetimeMinutes = 600 },
        ];
        ged.MissionSubtype!.Add(new() { Id = "First", IsFTUEMission = true, Weight = 1 });
        ged.Configuration!.AddRange(
            [TestData.Set("Map.Region.NotSharedDynamicMissionPointsPerKm2", 6), TestData.Set("Tutorial.FTUEMissions.UseUntilLevel", 3)]);
    });

    [Fact]
    public void A_day_is_the_same_for_everybody_and_no_place_shows_two_missions_at_once()
    {
        var (day, again) = (Day(Today), Day(Today + 23 * 60 * Minute));
        Assert.Equal(Items(day), Items(again));
        Assert.NotEqual(Items(day), Items(Day(Today + TestData.DayMs)));
        Assert.Equal(2, Items(day).Select(item => item.Type).Distinct().Count());
        Assert.Equal(20, day.SharedMissionSchedules.Concat(day.MissionSchedules).Select(place => place.PointIndex).Distinct().Count());
        foreach (var place in day.SharedMissionSchedules)
            Assert.All(place.Items, item => Assert.Single(place.Items, other => other.Time.Overlaps(item.Time)));
    }

    /// <summary>The value was drawn by another process: nothing may depend on the one that runs.</summary>
    [Fact]
    public void A_day_is_the_same_in_every_process()
    {
        var day = RegionScheduler.RetrieveScheduledMissionPoints(_ged, _player, Region(), Today + TestData.DayMs / 2)
            .Select(point => $"{point.Id} {point.Type} {(point.StartTimestamp - Today) / Minute}");
        Assert.Equal("8 Stash 394, 13 Encounter 696, 1 Stash 301, 3 Stash 353, 15 Stash 539, 16 Stash 710", string.Join(", ", day));
    }

    [Fact]
    public void Missions_last_past_midnight()
    {
        var (region, midnight) = (Region(), Today + TestData.DayMs);
        var evening = Show(midnight - Minute);
        var night = Show(midnight);
        Assert.NotEmpty(night);
        Assert.All(evening.Where(mission => mission.EndTimestamp > midnight), mission => Assert.Contains(mission, night));

        List<(string, long EndTimestamp)> Show(long time) =>
            RegionScheduler.RetrieveScheduledMissionPoints(_ged, _player, region, time).ConvertAll(point => (point.Id, point.EndTimestamp));
    }

    [Fact]
    public void A_free_time_is_cut_around_its_mission()
    {
        var schedule = new MissionSchedule(0, new TimeRange(0, 100 * Minute));
        var random = new RandomModel(7);
        var busy = 0L;
        while (schedule.FindTime(random, 30 * Minute))
        {
            schedule.AddItem(new MissionScheduleItem("", 0, MissionType.Stash, 0, schedule.LastFoundTimeSlice, null));
            busy += 30;
        }
        Assert.InRange(busy, 30, 90);
        Assert.Throws<InvalidOperationException>(() => schedule.AddItem(default));
    }

    /// <summary>Those to whom the schedule isn't open yet.</summary>
    [Fact]
    public void Beginners_meet_their_own_encounters_everywhere()
    {
        var region = Region();
        var points = region.GetCurrentDynamicMissions(_ged, Today, _player);
        Assert.Contains(points, point => point.OverrideSubtypeId == "First" && point.EndTimestamp == Today + 90 * Minute);
        Assert.Equal(20, points.Distinct().Count());

        _player.Level = 5;
        var later = region.GetDynamicMissions(_ged, Today, false, _player);
        Assert.NotEmpty(later);
        Assert.All(later, point => Assert.Null(point.OverrideSubtypeId));
        Assert.All(region.GetCurrentDynamicMissions(_ged, Today, _player), point => Assert.InRange(Today, point.StartTimestamp, point.EndTimestamp));
    }

    private static IEnumerable<MissionScheduleItem> Items(RegionSchedule day) => day.SharedMissionSchedules.SelectMany(place => place.Items);

    private static Region Region() => new()
    {
        Id = "46920bcd",
        DynamicMissionPoints = [.. Enumerable.Range(0, 20).Select(i => new MissionPoint { Id = $"{i}", Dynamic = true })],
    };

    private RegionSchedule Day(long time) => RegionScheduler.GetSchedule(_ged, _player, Region(), time);
}
