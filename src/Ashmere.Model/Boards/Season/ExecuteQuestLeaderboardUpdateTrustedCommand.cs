namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ExecuteQuestLeaderboardUpdateTrustedCommand : TrustedCommand, IReadOnlyModelCommand
{
    public Guid UpdateId;
    public LeaderboardUpdateRequest Request = null!;
    public Guid BoardId;

    public override void Execute(ModelCommandContext context)
    {
        // By now another member may do it.
        if (Request.UpdaterElectedAtTime + QuestBoardModel.UpdaterValidIntervalMs < context.Time)
            return;
        context.VexoContext.LeaderboardService.UpdateOrAdd(Request.LeaderboardId!, Request.GuildId.ToString(), Request.ScoreDelta);
        context.PublishCommand(BoardId, new QuestLeaderboardUpdateExecutedSharedCommand { UpdateId = UpdateId });
    }
}
