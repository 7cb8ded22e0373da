namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player shared the video of a fight.</summary>
public sealed class CombatVideoShareCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string Target = null!;
    public bool IsFullVideo;
    public int HighlightIndex;
    public string Channel = null!;
    public bool IsValidChannel;

    public CombatVideoShareCommand() { }

    public CombatVideoShareCommand(
        PlayerModel player, string target, bool isFullVideo, int highlightIndex, string channel, bool isValidChannel)
    {
        Player = new ModelRef<PlayerModel>(player);
        Target = target;
        IsFullVideo = isFullVideo;
        HighlightIndex = highlightIndex;
        Channel = channel;
        IsValidChannel = isValidChannel;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("CombatVideoShareTarget", Target);
        analytics.RecordField("CombatVideoShareIsFullScreen", IsFullVideo);
        analytics.RecordField("CombatVideoShareHighlightIndex", HighlightIndex);
        analytics.RecordField("CombatVideoShareChannel", Channel);
        analytics.RecordField("CombatVideoShareIsValidChannel", IsValidChannel);
        player.VideoShares.ShareCount++;
        if (player.VideoShares.IsShareRewardOnCooldown(ged, context.Time))
            return;

        var random = player.MissionEndGachaRandom ?? new RandomModel((int)context.Time);
        var reward = context
            .CreateGachaGenerator(player, "ShareVideoGacha", 1, random.State, GachaSource.CombatVideoShare)
            .GetGacha();
        if (reward.IsEmpty())
            return; // The next share may still be rewarded.
        random.Next();
        player.MissionEndGachaRandom = random;
        player.AwardedRewards.Add(reward);
        player.VideoShares.LastRewardTimeStamp = context.Time;
        UpdateQuestProgressHelper.ExecuteUpdates(new UpdateQuestProgressData(reward, ged), Player, context);
    }
}
