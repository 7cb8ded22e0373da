namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

public sealed class UpdateQuestBoardTaskSharedCommand : SharedCommand
{
    public QuestBoardTask UpdatedDefinition = null!;
    public GuildQuest UpdatedGuildQuest = null!;

    public override void Execute(SharedCommandContext context) =>
        ((QuestBoardModel)context.SharedModel).UpdateTask(UpdatedDefinition, UpdatedGuildQuest);
}
