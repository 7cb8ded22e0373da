namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player has watched a rewarded video, or not to its end.</summary>
public class VideoAdFinishedCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public ViewResult Result;

    public VideoAdFinishedCommand() { }

    public VideoAdFinishedCommand(PlayerModel player, ViewResult result)
    {
        Player = new ModelRef<PlayerModel>(player);
        Result = result;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var time = context.Time;
        if (VideoAdStartedCommand.FindConfiguration(context, player) is not { } config)
            return;
        if (time < player.VideoAdStartedTime)
            throw new InvalidOperationException("Video ad cannot finish before it started.");
        VideoAdStartedCommand.CalculateCurrentVideoAvailability(
            config, time, player.VideoAdLocalTimezoneDifference, out var current, out var next);
        if (current < player.VideoAdFinishedTime)
            throw VideoAdStartedCommand.NotYetAvailable(next - time);

        // A video that was rewarded has to be started anew.
        if (time <= player.VideoAdStartedTime || player.VideoAdStartedTime <= player.VideoAdFinishedTime)
            throw new InvalidOperationException("Video ad finished before it had started.");

        var gachaId = player.VideoAdAvailabilityItem?.GachaId ?? "";
        if (Result == ViewResult.Finished)
            GiveReward(context, player, gachaId);
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("video_ad_view_result", Result.ToString());
        analytics.RecordField("video_ad_gacha_id", gachaId);
        analytics.RecordField("video_ad_view_duration_seconds", (time - player.VideoAdStartedTime) / 1000);
    }

    private static void GiveReward(ModelCommandContext context, PlayerModel player, string gachaId)
    {
        var reward = context
            .CreateGachaGenerator(player, gachaId, player.Level, (int)context.Time, GachaSource.VideoAdFinished)
            .GetGacha();
        if (reward.IsEmpty())
            return; // Another video may still be rewarded.
        reward.AllowOverflow = true;
        player.AwardedRewards.Add(reward);
        player.VideoAdFinishedTime = player.VideoAdStartedTime;
    }

    public enum ViewResult
    {
        Failed = 0,
        Skipped = 1,
        Finished = 2,
    }
}
