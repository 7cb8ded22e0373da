namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player no longer takes part. What he did stays, and what he has earned comes with him.</summary>
public sealed class LeaveQuestBoardSharedCommand : SharedCommand
{
    public Guid PlayerId;
    public Guid GuildQuestId;
    public long Time;

    /// <summary>Takes the player off a board, with all that he has earned there and not taken.</summary>
    public static void Publish(ModelCommandContext context, ModelRef<PlayerModel> player, Guid boardId)
    {
        if (boardId == Guid.Empty)
            return;
        HandOverQuestBoardSharedCommand.Publish(context, player, boardId, isLeaving: true);
        context.PublishCommand(
            boardId, new LeaveQuestBoardSharedCommand { PlayerId = context.PublicId, GuildQuestId = boardId, Time = context.Time });
    }

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<QuestBoardModel>(nameof(LeaveQuestBoardSharedCommand)) is not { } board)
            return;
        board.Dismiss(context.SenderId, Time);
        context.SendTrustedCommand(new LeaveQuestBoardSuccessfulCommand { GuildQuestId = GuildQuestId }, false);
    }
}
