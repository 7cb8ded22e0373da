namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The elected member tells the leaderboard what the guild earned.</summary>
public sealed class ExecuteQuestLeaderboardUpdate : ModelCommand, IReadOnlyModelCommand
{
    public Guid BoardId;
    public Guid UpdateId;

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        context.PublishCommand(BoardId, new ExecuteQuestLeaderboardUpdateSharedCommand { BoardId = BoardId, UpdateId = UpdateId });
    }
}
