namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Nobody told the leaderboard what the guild earned: the player's game offers to do it.</summary>
public sealed class ProposeQuestLeaderboardNewUpdaterCommand : ModelCommand, IReadOnlyModelCommand
{
    public Guid BoardId;
    public Guid UpdateId;

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        context.PublishCommand(
            BoardId, new ProposeQuestLeaderboardNewUpdaterSharedCommand { UpdateId = UpdateId, Time = context.Time });
    }
}
