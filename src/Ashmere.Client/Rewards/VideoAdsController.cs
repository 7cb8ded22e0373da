namespace Ashmere.Client.Services;

using Ashmere.Model.Map;
using Korvane.Sdk.Logging;

/// <summary>Films that a player can watch for a reward, some times a day. Without a network for them there are none.</summary>
public sealed class VideoAdsController(CommandPipeline pipeline, PlayerModel player, IVideoAds? ads)
{
    private static readonly ILog s_log = LogManager.GetLogger<VideoAdsController>();

    // The player's day is that of his device.
    private readonly int _timeZone = DeviceClock.Source.LocalTimeZone.GetUtcOffset(DeviceClock.Source.GetUtcNow()).Hours;

    public event Action<VideoAdFinishedCommand.ViewResult>? AdFinished;

    /// <summary>Null until it has come, and for players whom it doesn't concern yet.</summary>
    public RewardedAdConfiguration? CurrentRewardedAdConfiguration { get; private set; }

    public bool IsInitialized => ads != null && CurrentRewardedAdConfiguration != null;

    public bool HasSeenTargetedAdsPrompt => player.TargetedAdsPromptShowed;

    public void Initialize()
    {
        if (ads != null)
            pipeline.LoadContent<RewardedAdConfiguration[]>(nameof(RewardedAdConfiguration), OnRewardedAdConfigurationLoaded);
    }

    public void OnRewardedAdConfigurationLoaded(RewardedAdConfiguration[] configurations)
    {
        var fitting = Array.Find(configurations, configuration => configuration.MinimumPlayerLevel <= player.Level);
        if (fitting == null)
        {
            s_log.Info(() => "No Rewarded ad configurations available for the player. Video ads will be disabled.");
            return;
        }

        if (string.IsNullOrEmpty(fitting.AdsZoneId))
        {
            s_log.Error(() => "The rewarded ad configuration has no placement. Video ads will be disabled.");
            return;
        }

        if (fitting.NewAdsAvailableLocalHours is not { Count: > 0 })
            fitting.SetAvailabilityLocalHoursAndGachaIds();
        // Silence is no consent.
        ads!.SetConsent(player.TargetedAdsPromptShowed && player.TargetedAdsAccepted);
        CurrentRewardedAdConfiguration = fitting;
    }

    public long GetMillisecondsUntilNextAd()
    {
        if (CurrentRewardedAdConfiguration == null)
            return long.MaxValue;
        var time = Math.Max(pipeline.Time, player.VideoAdStartedTime);
        VideoAdStartedCommand.CalculateCurrentVideoAvailability(CurrentRewardedAdConfiguration, time, _timeZone, out var current, out var next);
        return player.VideoAdFinishedTime < player.VideoAdStartedTime || current >= player.VideoAdStartedTime ? 0 : next - pipeline.Time;
    }

    public bool IsAdAvailableAndReady() => IsInitialized && GetMillisecondsUntilNextAd() <= 0 && ads!.IsReady(CurrentRewardedAdConfiguration!.AdsZoneId!);

    /// <summary>False when there is no film now.</summary>
    public bool ShowAd(string overridePlacementId)
    {
        if (!IsAdAvailableAndReady())
            return false;
        var placement = overridePlacementId.Length > 0 ? overridePlacementId : CurrentRewardedAdConfiguration!.AdsZoneId!;
        ads!.Show(placement, () => pipeline.ExecuteCommand(new VideoAdStartedCommand(player, _timeZone)), OnAdFinished);
        return true;
    }

    public void AnswerTargetedAds(bool accepts)
    {
        ads?.SetConsent(accepts);
        pipeline.ExecuteCommand(new UpdateAllowTargetedAdsCommand(player, accepts));
    }

    private void OnAdFinished(VideoAdFinishedCommand.ViewResult result)
    {
        var isSeen = result == VideoAdFinishedCommand.ViewResult.Finished;
        if (isSeen)
            ExternalAnalytics.Current.AdWatched();
        pipeline.ExecuteCommand(new VideoAdFinishedCommand(player, result));
        PopupManager.Instance.Close<VideoAdsPopup>();
        // The crate may have been empty.
        if (isSeen && player.AwardedRewards.Count > 0)
            PopupManager.Instance.Open<RewardPopup>(popup => popup.Initialize(pipeline, player, null, RewardPopupType.Basic, collectAllRewards: true));
        AdFinished?.Invoke(result);
    }
}
