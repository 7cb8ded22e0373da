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
        // A guild that rose at the end of a week has no board for its tier. The week, and maybe the season, still has to end,
        // or nobody would be paid for it.
        if (guild.GuildQuestTierBoards.Count > 0 && guild.GuildQuestStartedTime < QuestStartTime && !guild.IsTutorialGuild)
        {
            context.SendTrustedCommand(
                new CheckQuestBoardTrustedCommand
                {
                    GuildId = context.SharedModelId, SeasonId = guild.CurrentSeasonId, GuildCurrentTier = guild.SanitizedGuildQuestTierLevel,
                },
                false);
            return;
        }

        guild.GuildQuestStartedTime = QuestStartTime;
        guild.GrantBoard(context);
    }
}
