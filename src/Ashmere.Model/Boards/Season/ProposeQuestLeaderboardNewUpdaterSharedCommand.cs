namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ProposeQuestLeaderboardNewUpdaterSharedCommand : SharedCommand
{
    public Guid UpdateId;
    public long Time;

    public override void Execute(SharedCommandContext context)
    {
        var board = (QuestBoardModel)context.SharedModel;
        if (board.GetParticipantById(context.SenderId) is { IsMember: true })
            board.ProposeLeaderboardNewUpdater(UpdateId, context.SenderId, Time);
    }
}
