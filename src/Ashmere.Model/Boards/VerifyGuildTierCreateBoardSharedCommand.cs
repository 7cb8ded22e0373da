namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class VerifyGuildTierCreateBoardSharedCommand : SharedCommand
{
    public long QuestStartTime;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>("VerifyGuildTierSharedCommand") is not { } guild
            || !guild.HasMember(context.SenderId)
            || guild.GuildQuestTierBoards.Exists(board => board.TierLevel == guild.SanitizedGuildQuestTierLevel))
            return;
        guild.GuildQuestStartedTime = QuestStartTime;
        guild.GrantBoard(context);
    }
}
