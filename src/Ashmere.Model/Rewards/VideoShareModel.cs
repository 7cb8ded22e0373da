namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>The player's shared videos of fights, of which one in a while is rewarded.</summary>
public sealed class VideoShareModel
{
    public long LastRewardTimeStamp;
    public long ShareCount;

    public long TimeUntilNextReward(Ged ged, long now) =>
        LastRewardTimeStamp - now
        + ged.Get<Configuration>("Share.Video.Reward.Cooldown").IntValue * TimeSpan.MillisecondsPerMinute;

    public bool IsShareRewardOnCooldown(Ged ged, long now) => TimeUntilNextReward(ged, now) > 0;
}
