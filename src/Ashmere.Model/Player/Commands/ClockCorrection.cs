namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>
/// For a device whose clock was ahead and is right again. What was noted by it counts as noted now: nothing waits for a day
/// that never came, and nothing comes twice.
/// </summary>
internal static class ClockCorrection
{
    public static void Apply(PlayerModel player, Ged ged, long time)
    {
        player.EnergyRegeneratedTimestamp = long.Min(player.EnergyRegeneratedTimestamp, time);
        player.ClaimTolvarsBikeRewardTimestamp = long.Min(player.ClaimTolvarsBikeRewardTimestamp, time);
        player.LastNameChangeTimestamp = long.Min(player.LastNameChangeTimestamp, time);
        player.SocialCooldownStartTimestamp = long.Min(player.SocialCooldownStartTimestamp, time);
        player.CurrentGuildJoinTimestamp = long.Min(player.CurrentGuildJoinTimestamp, time);
        player.VideoShares.LastRewardTimeStamp = long.Min(player.VideoShares.LastRewardTimeStamp, time);
        foreach (var cup in player.Tournament.Data.Values)
            cup.TicketRegenerationTime = long.Min(cup.TicketRegenerationTime, time);

        var longestRest = ged.PlayerLevel!.Max(level => level.FatigueCooldownMinutes) * TimeSpan.MillisecondsPerMinute;
        foreach (var hero in player.Heroes)
            hero.FatiguedUntilUtcUnixMs = long.Min(hero.FatiguedUntilUtcUnixMs, time + longestRest);

        // Places that were cleared rest as long as always. Baits and cups have an end of their own, and stages that were won stay so.
        foreach (var mission in player.VisitedMissions.Values)
            if (mission.BegunTime > time && !mission.IsExpired(time) && mission.IsCompleted() && mission.Type != MissionType.Bait)
            {
                mission.ExpireTimeUtcUnixMs -= mission.BegunTime - time;
                mission.BegunTime = time;
            }
    }
}
