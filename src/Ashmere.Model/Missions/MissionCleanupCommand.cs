namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Forgets visited missions that are offered anew or exist no more. Part of other commands.</summary>
public static class MissionCleanupCommand
{
    public static void CleanupExpiredMissions(long utcNow, ModelCommandContext context, ModelRef<PlayerModel> Player)
    {
        var player = Player.Ref;
        var ged = context.GetGed();

        // When a new map needs it, all players start over, once.
        var resetTime = ged.GetConfig<long>("ForceResetPersistedMissionsTimestamp");
        if (context.Time >= resetTime && player.VisitedMissionsForceResetedTimestamp < resetTime)
        {
            player.VisitedMissionsForceResetedTimestamp = resetTime;
            player.VisitedMissions.Clear();
            player.Mission = null; // The game may have been closed during a fight.
            return;
        }

        foreach (var (key, mission) in player.VisitedMissions.ToArray())
            if (player.IsOfferedAnew(key, mission, utcNow) || ged.Find<MissionSubtype>(mission.MissionSubtypeId ?? "") == null)
                player.RemoveVisitedMission(context.ModelService, key);
    }
}
