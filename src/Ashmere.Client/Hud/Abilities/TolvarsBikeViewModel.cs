namespace Ashmere.UX;

using Ashmere.Map;

/// <summary>How long the bike is still the player's, and when it brings something.</summary>
public sealed class TolvarsBikeViewModel(CommandPipeline pipeline, PlayerModel player) : ViewModelBase
{
    public bool ShouldShowClaimButton => player.CanClaimTolvarsBikeReward(pipeline.Time, Ged.Instance);

    public string RewardInText => ShouldShowClaimButton
        ? Localization.Instance.GetText("TolvarsBike.ClaimReward")
        : player.GetTimeUntilTolvarsBikeReward(pipeline.Time, Ged.Instance) > MillisecondsLeft
        ? Localization.Instance.GetText("TolvarsBike.LastReward")
        : Localization.Instance.GetText("TolvarsBike.RewardTimeLeft", DateTimeHelpers.LocalizeTime(player.GetTimeUntilTolvarsBikeReward(pipeline.Time, Ged.Instance)));

    public string TimeLeft => Localization.Instance.GetText("TolvarsBike.TimeLeft", DateTimeHelpers.LocalizeTime(MillisecondsLeft));

    public long GetTimeLeftInMinutes => MillisecondsLeft / TimeSpan.MillisecondsPerMinute;

    public Color TimerBackgroundColor => MapAssetHolder.GetThreatColor(GetTimeLeftInMinutes, MapAssetHolder.Instance.ThreatColors);

    /// <summary>Of the three one holds: how near the end is for something that is there for days.</summary>
    public bool Critical => Threat == nameof(Critical);

    public bool Warning => Threat == nameof(Warning);

    public bool None => Threat == nameof(None);

    private string Threat => MapAssetHolder.GetThreatAnimatorBoolName(GetTimeLeftInMinutes, MapAssetHolder.Instance.TolvarsBikeThreatColors);

    private long MillisecondsLeft => player.GetSubscriptionTimeLeft(ProductSubscription.TolvarsBikeID, pipeline.Time);
}
