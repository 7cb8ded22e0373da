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
        TakeBackEarlyParcel(player, ged, time);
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

    /// <summary>
    /// The last parcel of a bike that the player still rides comes again at the end. If he has opened it, it counts as the next one
    /// that he could take.
    /// </summary>
    private static void TakeBackEarlyParcel(PlayerModel player, Ged ged, long time)
    {
        var end = (long)player.Blackboard.GetFixedPointValue(BlackboardModel.TolvarsBikeLastParcelTime, 0);
        if (end <= time)
            return;
        var delay = ged.GetConfig<int>("TolvarsBike.RewardDelayInMinutes") * TimeSpan.MillisecondsPerMinute;
        if (player.ProductSubscriptions.Find(subscription => subscription.Id == ProductSubscription.TolvarsBikeID)?.ExpirationDate == end
            && player.AwardedRewards.FindLastIndex(reward => reward.Source == GachaSource.ClaimTolvarsBikeReward) is >= 0 and var parcel)
            player.AwardedRewards.RemoveAt(parcel);
        else if (player.ClaimTolvarsBikeRewardTimestamp + delay <= time)
            player.ClaimTolvarsBikeRewardTimestamp = time;
        else
            return;
        player.Blackboard.SetFixedPointValue(BlackboardModel.TolvarsBikeLastParcelTime, 0);
    }
}
