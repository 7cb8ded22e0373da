namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Boards don't know who belongs to the guild, so it lets its members in.</summary>
public sealed class AdmitToQuestBoardSharedCommand : SharedCommand
{
    public Guid QuestModelId;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>(nameof(AdmitToQuestBoardSharedCommand)) is { } guild
            && guild.HasMember(context.SenderId)
            && guild.GuildQuestTierBoards.Exists(board => board.BoardSharedModelId == QuestModelId))
            context.PublishCommand(
                QuestModelId, new JoinQuestBoardSharedCommand { PlayerId = context.SenderId, GuildId = context.SharedModelId });
    }
}
