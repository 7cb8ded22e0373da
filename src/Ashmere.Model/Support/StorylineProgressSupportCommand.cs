namespace Ashmere.Model.SupportCommands;

using Ashmere.Model.Storyline;
using Korvane.Sdk.ModelFramework;

/// <summary>Finishes a mission of the campaign and gives its reward.</summary>
public sealed class StorylineProgressSupportCommand : PlayerSupportCommand
{
    /// <summary>As players count them, with the two chapters of the introduction.</summary>
    public int ChapterIndex;

    public int MissionIndex;

    public override void Execute(ModelCommandContext context)
    {
        var (player, ged) = (Player.Ref, context.GetGed());
        if (player.StorylineProgress?.CurrentMission == null)
            player.LoadStorylineProgress(ged.StorylineLookup);
        var progress = player.StorylineProgress!;
        if (ged.StorylineLookup[ChapterIndex - 3, MissionIndex - 1] is not { } mission
            || progress.IsMissionFinished(mission.Uid)
            || progress.GetMissionCompletion(mission) == StorylineMissionCompletion.Finished)
            return;

        progress.MarkMissionAsFinished(ged.StorylineLookup, mission.Uid);
        if (progress.GetMissionGacha(ged, player, mission, context.Time) is { } reward)
        {
            player.AwardedRewards.Add(reward);
            UpdateQuestProgressHelper.ExecuteUpdates(new UpdateQuestProgressData(reward, ged), Player, context);
        }

        StorylineAnalytics.RecordMissionIdentifiers(context.AnalyticsManager.Analytics, mission);
    }
}
