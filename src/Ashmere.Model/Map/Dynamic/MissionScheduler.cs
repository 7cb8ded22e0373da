namespace Ashmere.Model.Map.Dynamic;

using Ashmere.Model.Content;
using Ashmere.Model.Storyline;
using Korvane.Sdk.Math;
using RandomModel = Ashmere.Model.RandomModel;

/// <summary>
/// Spreads the missions of a day over a region's places. Nothing is stored: who asks again, or elsewhere, draws the same
/// day again.
/// </summary>
public sealed class MissionScheduler
{
    private readonly Region _region;
    private readonly List<MissionPlacement> _placements;
    private readonly StorylineChapterMission? _storylineCurrentMission;
    private readonly StorylineChapterMission? _storylineNextMission;

    // Which places are kept for the storyline is the same every day.
    private readonly List<int> _storylinePoints = [];
    private readonly List<int> _sharedPoints = [];

    public MissionScheduler(Ged ged, PlayerModel player, Region region)
    {
        _region = region;
        _placements = GetDynamicPlacements(ged);
        (_storylineCurrentMission, _storylineNextMission) = GetStorylineMissions(ged, player);
        LongestPlacementMs = _placements.Select(GetLifetime).DefaultIfEmpty().Max();
        if (_placements.Count == 0 || region.DynamicMissionPoints.Length == 0)
            return;

        var random = new RandomModel(region.Id.GetFnv1aHashCode());
        var points = Enumerable.Range(0, region.DynamicMissionPoints.Length).ToList();
        var storylinePointCount = DrawCount(
            random, region, ged.GetConfig<int>("Map.Region.NotSharedDynamicMissionPointsPerKm2"));
        while (points.Count > 0)
            (_storylinePoints.Count < storylinePointCount ? _storylinePoints : _sharedPoints)
                .Add(random.GetRandomElement(points, remove: true));
    }

    public long LongestPlacementMs { get; }

    /// <summary>The missions of one day, of which the last ones end on the next.</summary>
    public RegionSchedule Generate(long startOfDayMs)
    {
        var time = new TimeRange(startOfDayMs, startOfDayMs + LongestPlacementMs + TimeSpan.MillisecondsPerDay);
        var schedule = new RegionSchedule(time, Create(_storylinePoints), Create(_sharedPoints));
        var seed = (int)startOfDayMs ^ _region.Id.GetFnv1aHashCode();
        var (random, storylineRandom) = (new RandomModel(seed), new RandomModel(seed));
        var typeCounts = new int[Enum.GetValues<MissionType>().Length];
        var candidates = new List<MissionSchedule>();
        var uid = 0L;
        foreach (var placement in _placements)
        {
            var type = GetBaseType(placement);
            var pool = type == MissionType.Storyline ? schedule.MissionSchedules : schedule.SharedMissionSchedules;
            for (var count = DrawCount(random, _region, placement.InstancesPerDayPerKm2); count > 0; count--)
            {
                candidates.Clear();
                foreach (var point in pool)
                    if (point.FindTime(random, GetLifetime(placement)))
                        candidates.Add(point);
                if (candidates.Count == 0)
                    break;

                var chosen = candidates[random.Next(0, candidates.Count)];
                var storylineMission = DrawStorylineMission(storylineRandom);
                var item = new MissionScheduleItem(
                    _region.Id, uid++, type, typeCounts[(int)type]++, chosen.LastFoundTimeSlice,
                    type == MissionType.Storyline ? storylineMission : null);
                if (type != MissionType.Storyline || storylineMission != null)
                    chosen.AddItem(item);
            }
        }
        return schedule;

        MissionSchedule[] Create(List<int> points) => [.. points.Select(point => new MissionSchedule(point, time))];
    }

    /// <summary>The kinds of mission that come and go, in the order in which they get their places.</summary>
    internal static List<MissionPlacement> GetDynamicPlacements(Ged ged) =>
        [.. ged.Where<MissionPlacement>(row => row.Dynamic).OrderBy(row => row.Priority)];

    internal static MissionType GetBaseType(MissionPlacement placement) =>
        Enum.Parse<MissionType>((placement.BaseType ?? placement).Id);

    /// <summary>What the player may meet of the storyline: nothing, or the current mission and the one after it.</summary>
    internal static (StorylineChapterMission? Current, StorylineChapterMission? Next) GetStorylineMissions(
        Ged ged, PlayerModel player)
    {
        if (!FeatureUnlock.IsEnabled(player, ged, GameFeature.Storyline))
            return default;
        var current = player.StorylineProgress?.CurrentMission;
        return (current, ged.StorylineLookup.GetNextMission(current) ?? current);
    }

    /// <summary>A number for the region's size; a fraction is the chance of one more.</summary>
    internal static int DrawCount(RandomModel random, Region region, int countPerKm2)
    {
        var count = region.AreaInKm2 * countPerKm2;
        return (int)count + (random.Next() < (FixedPoint)(count - double.Truncate(count)) ? 1 : 0);
    }

    private static long GetLifetime(MissionPlacement placement) =>
        placement.InstanceLifetimeMinutes * TimeSpan.MillisecondsPerMinute;

    /// <summary>Draws for every mission, so that the others don't change with the player's storyline.</summary>
    private StorylineChapterMission? DrawStorylineMission(RandomModel random)
    {
        var isOdd = random.Next(0, 2) == 1;
        var chance = random.Next(0, 100);

        // A place that showed the next mission goes on to show it when it has become the current one.
        var mission = isOdd == (_storylineCurrentMission?.IndexGlobal % 2 == 1)
            ? _storylineCurrentMission : _storylineNextMission;
        return chance < mission?.SpawnChance ? mission : null;
    }
}
