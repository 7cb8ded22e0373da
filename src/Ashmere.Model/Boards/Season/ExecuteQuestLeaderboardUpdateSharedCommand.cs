namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ExecuteQuestLeaderboardUpdateSharedCommand : SharedCommand
{
    public Guid BoardId;
    public Guid UpdateId;

    public override void Execute(SharedCommandContext context)
    {
        var board = (QuestBoardModel)context.SharedModel;
        if (!board.LeaderboardUpdateRequests.TryGetValue(UpdateId, out var request)
            || request.UpdaterId != context.SenderId
            || request.IsUpdatePending)
            return;
        request.IsUpdatePending = true;
        context.SendTrustedCommand(
            new ExecuteQuestLeaderboardUpdateTrustedCommand { UpdateId = UpdateId, Request = request, BoardId = context.SharedModelId }, false);
    }
}
