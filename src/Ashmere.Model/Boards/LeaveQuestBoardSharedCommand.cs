namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player no longer takes part. What he did stays.</summary>
public sealed class LeaveQuestBoardSharedCommand : SharedCommand
{
    public Guid PlayerId;
    public Guid GuildQuestId;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<QuestBoardModel>(nameof(LeaveQuestBoardSharedCommand)) is not { } board)
            return;
        board.GetParticipantById(context.SenderId)?.IsMember = false;
        context.SendTrustedCommand(new LeaveQuestBoardSuccessfulCommand { GuildQuestId = GuildQuestId }, false);
    }
}
