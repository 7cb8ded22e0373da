namespace Ashmere.Model.Storyline;

using Korvane.Sdk.ModelFramework;

/// <summary>Gives the rewards of missions that were added behind the player.</summary>
public sealed class StorylineClaimSkippedMissionsRewardsCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public StorylineClaimSkippedMissionsRewardsCommand() { }

    public StorylineClaimSkippedMissionsRewardsCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        var progress = player.StorylineProgress!;
        foreach (var mission in progress.MarkSkippedMissionsAsFinished(player))
        {
            var gacha = progress.GetMissionGacha(ged, player, mission, context.Time)!;
            player.AwardedRewards.Add(gacha);
            UpdateQuestProgressHelper.ExecuteUpdates(new UpdateQuestProgressData(gacha, ged), Player, context);
            StorylineAnalytics.RecordMissionIdentifiers(context.AnalyticsManager.Analytics, mission);
        }
    }
}
