namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

public sealed class UpdateQuestBoardTaskSharedCommand : SharedCommand
{
    public QuestBoardTask UpdatedDefinition = null!;

    /// <summary>Null for a chest.</summary>
    public GuildQuest? UpdatedGuildQuest;

    public override void Execute(SharedCommandContext context)
    {
        var board = (QuestBoardModel)context.SharedModel;
        if (board.GetParticipantById(context.SenderId) is { IsMember: true })
            board.UpdateTask(UpdatedDefinition, UpdatedGuildQuest);
    }
}
