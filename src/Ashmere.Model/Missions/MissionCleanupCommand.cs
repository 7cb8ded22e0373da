namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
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

        // Stages that were won stay so until the site is begun anew.
        var begun = player.VisitedMissions.Values.Where(mission => mission is { Tier: > 1, IsTournamentMission: false } && !mission.IsCompleted()).ToList();
        begun = [.. begun.Except(Aside.FindForgotten(begun, mission => mission.ExpireTimeUtcUnixMs, utcNow))];
        foreach (var (key, mission) in player.VisitedMissions.ToArray())
            if ((utcNow >= mission.ExpireTimeUtcUnixMs && player.IsOfferedAnew(key, mission, utcNow) && !begun.Contains(mission))
                || ged.Find<MissionSubtype>(mission.MissionSubtypeId ?? "") == null)
                player.RemoveVisitedMission(context.ModelService, key);
            else
                ReplaceWhatIsGone(mission, ged);
    }

    /// <summary>Only the enemies there or their places are no more in the game, so the stages that the player has won stay.</summary>
    private static void ReplaceWhatIsGone(MissionModel mission, Ged ged)
    {
        if (mission.FlavorId is { Length: > 0 } flavor && ged.Find<MissionFlavor>(flavor) == null)
        {
            var random = new RandomModel(mission.Id.GetFnv1aHashCode());
            mission.FlavorId = MissionModel.GetMissionFlavor(ged, random, mission.StartLevel, ged.Get<MissionSubtype>(mission.MissionSubtypeId!))?.Id;
            mission.LayoutId = null;
        }
        else if (mission.LayoutId is { Length: > 0 } layout && ged.Find<MissionLayout>(layout) == null && ged.Find<HumanEnemyMissionLayout>(layout) == null)
        {
            // The next fight draws another one.
            mission.LayoutId = null;
        }
    }
}
