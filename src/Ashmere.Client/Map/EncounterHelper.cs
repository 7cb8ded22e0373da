/*
 * Finds which of a mission's three clocks runs out first, and names it by its position in the
 * array.
 */
namespace Ashmere.Map;

using Ashmere.Model.Map;

public static class EncounterHelper
{
    /// <summary>Until the mission rests, leaves or its event ends, whatever comes first; zero when nothing will.</summary>
    public static TimeSpan GetTimeLeft(PlayerModel player, MissionModel? missionModel, MissionPoint missionPoint, CommandPipeline pipeline, out MissionTimerType expirationType)
    {
        var now = pipeline.Time;
        // The order matters: the index is cast to MissionTimerType. With 0, 5 and 3 minutes left,
        // 3 wins and gives the value 2.
        TimeSpan[] left =
        [
            missionModel?.GetCooldownTime(now, Ged.Instance) ?? TimeSpan.Zero,
            missionPoint.Dynamic ? missionPoint.GetDynamicTimeLeft(now) : TimeSpan.Zero,
            missionPoint.GetEventTimeLeft(Ged.Instance, player, now),
        ];
        // Stands only when no time is left on any clock.
        expirationType = missionPoint.Dynamic ? MissionTimerType.Dynamic : MissionTimerType.InfestationReset;
        var first = left.Where(time => time > TimeSpan.Zero).DefaultIfEmpty().Min();
        if (first > TimeSpan.Zero)
            expirationType = (MissionTimerType)Array.IndexOf(left, first);
        return first;
    }
}
