namespace Ashmere.UX;

using Ashmere.Map;

/// <summary>How long the bike is still the player's, and when it brings something.</summary>
public sealed class TolvarsBikeViewModel(CommandPipeline pipeline, PlayerModel player) : ViewModelBase
{
    public bool ShouldShowClaimButton => player.CanClaimTolvarsBikeReward(pipeline.Time, Ged.Instance);

    public string RewardInText => ShouldShowClaimButton
        ? Localization.Instance.GetText("TolvarsBike.ClaimReward")
        : Localization.Instance.GetText("TolvarsBike.RewardTimeLeft", DateTimeHelpers.LocalizeTime(player.GetTimeUntilTolvarsBikeReward(pipeline.Time, Ged.Instance)));

    public string TimeLeft => Localization.Instance.GetText("TolvarsBike.TimeLeft", DateTimeHelpers.LocalizeTime(MillisecondsLeft));

    public Color TimerBackgroundColor => MapAssetHolder.GetThreatColor(MillisecondsLeft / TimeSpan.MillisecondsPerMinute, MapAssetHolder.Instance.ThreatColors);

    private long MillisecondsLeft => player.GetSubscriptionTimeLeft(ProductSubscription.TolvarsBikeID, pipeline.Time);
}
