namespace Ashmere.Model.Map;

using Ashmere.Model.Content;
using Ashmere.Model.Map.Dynamic;
using Ashmere.Model.Storyline;
using Korvane.Sdk.Math;
using RandomModel = Ashmere.Model.RandomModel;

// Missions that come and go for players to whom the day's schedule isn't open. They are drawn for each day of the
// region's own time.
public sealed partial class Region
{
    /// <summary>Which mission of the storyline a point shows, as long as the player may still meet it.</summary>
    private Dictionary<string, int>? _storylineMissionUids;

    /// <summary>Today's missions with those of yesterday, of which some may still be there.</summary>
    public MissionPoint[] GetDynamicMissions(Ged ged, long timestamp, bool onlyCurrentlyActive, PlayerModel player)
    {
        var results = new List<MissionPoint>();
        GetDynamicMissionsForPeriod(ged, timestamp, onlyCurrentlyActive, player, results, -1);
        GetDynamicMissionsForPeriod(ged, timestamp, onlyCurrentlyActive, player, results, 0);
        return [.. results];
    }

    public MissionPoint[] GetCurrentDynamicMissions(Ged ged, long timestamp, PlayerModel player) =>
        GetDynamicMissions(ged, timestamp, true, player);

    /// <param name="ged">The game data.</param>
    /// <param name="timestamp">Now.</param>
    /// <param name="onlyCurrentlyActive">Leaves out what isn't there now.</param>
    /// <param name="player">Who looks at the map.</param>
    /// <param name="results">Receives the points.</param>
    /// <param name="periodOffset">0 for today, -1 for yesterday.</param>
    public void GetDynamicMissionsForPeriod(
        Ged ged, long timestamp, bool onlyCurrentlyActive, PlayerModel player, List<MissionPoint> results, int periodOffset)
    {
        if (DynamicMissionPoints.Length == 0)
            return;

        var pool = DynamicMissionPoints.ToList();
        var isFirstTime = player.Level < ged.GetConfig<int>("Tutorial.FTUEMissions.UseUntilLevel");
        var firstTimeSubtypes = ged.Where<MissionSubtype>(row => row.IsFTUEMission);
        var (current, next) = isFirstTime ? default : MissionScheduler.GetStorylineMissions(ged, player);
        var hoursFromUtc = (int)double.Round(GetGeoCoordinates(CellID).Longitude / 15);
        var periodStart = timestamp - timestamp % TimeSpan.MillisecondsPerDay
            - hoursFromUtc * TimeSpan.MillisecondsPerHour + periodOffset * TimeSpan.MillisecondsPerDay;

        // Three streams, so that neither the player's level nor the storyline changes where and when missions appear.
        var seed = Id.GetFnv1aHashCode() ^ (int)periodStart;
        var (random, subtypeRandom, storylineRandom) = (new RandomModel(seed), new RandomModel(seed), new RandomModel(seed));
        foreach (var placement in MissionScheduler.GetDynamicPlacements(ged))
        {
            var type = Enum.Parse<MissionType>(placement.Id);
            var count = MissionScheduler.DrawCount(random, this, placement.InstancesPerDayPerKm2);
            subtypeRandom.Next();

            // Beginners meet nothing but their own encounters, and those everywhere.
            var isFirstEncounter = type == MissionType.DynamicEncounter && isFirstTime;
            if (isFirstEncounter && periodOffset == 0)
                count = int.MaxValue;
            for (; count > 0 && pool.Count > 0; count--)
                Place(placement, type, isFirstEncounter);
            if (pool.Count == 0)
                return;
        }

        void Place(MissionPlacement placement, MissionType type, bool isFirstEncounter)
        {
            var point = pool[random.Next(pool.Count)];
            var minute = (FixedPoint)1440 * random.Next();
            var start = periodStart + (int)minute * TimeSpan.MillisecondsPerMinute;
            var end = periodStart + (int)(minute + placement.InstanceLifetimeMinutes) * TimeSpan.MillisecondsPerMinute;
            subtypeRandom.Next(pool.Count);
            subtypeRandom.Next();

            StorylineChapterMission? storylineMission = null;
            if (isFirstEncounter)
            {
                if (periodOffset != 0)
                    return;
                (start, end) = (timestamp, timestamp + placement.InstanceLifetimeMinutes * TimeSpan.MillisecondsPerMinute);
                point.OverrideSubtypeId =
                    firstTimeSubtypes[subtypeRandom.WeightedNext(firstTimeSubtypes.ConvertAll(row => row.Weight))].Id;
            }
            else if (firstTimeSubtypes.Exists(row => row.Id == point.OverrideSubtypeId))
            {
                point.OverrideSubtypeId = null;
            }

            if (type == MissionType.Storyline)
            {
                storylineMission = periodOffset == 0 ? DrawStorylineMission(point.Id, storylineRandom, current, next) : null;
                if (storylineMission == null)
                    return;
            }
            if (onlyCurrentlyActive && (timestamp < start || end < timestamp))
                return;

            point.Type = MissionScheduler.GetBaseType(placement);
            point.StartTimestamp = start;
            point.EndTimestamp = end;
            point.StorylineMissionUid = storylineMission?.Uid ?? -1;
            point.StorylineSubtypeId = storylineMission?.SubtypeId;
            pool.Remove(point);
            results.Add(point);
        }
    }

    private StorylineChapterMission? DrawStorylineMission(
        string pointId, RandomModel random, StorylineChapterMission? current, StorylineChapterMission? next)
    {
        var (isNext, chance) = (random.Next(0, 2) == 1, random.Next(0, 100));
        if (current == null || next == null)
            return null;

        _storylineMissionUids ??= [];
        if (!_storylineMissionUids.TryGetValue(pointId, out var uid) || (uid != current.Uid && uid != next.Uid))
            _storylineMissionUids[pointId] = uid = (isNext ? next : current).Uid;
        var mission = uid == current.Uid ? current : next;
        return chance < mission.SpawnChance ? mission : null;
    }
}
