namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>
/// Begins a week by the older rule, under which a guild that played too little falls by a tier. No game sends it any more;
/// guilds still understand it.
/// </summary>
public sealed class VerifyGuildTierCheckQuestBoardSharedCommand : SharedCommand
{
    public int GuildCurrentTier;
    public QuestStackSchedule Schedule = null!;
    public List<QuestBoardTierStack> TierStacks = [];

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>("VerifyGuildTierLevelSharedCommand") is not { } guild
            || guild.GuildQuestTierBoards.Count == 0
            || guild.GuildQuestStartedTime >= Schedule.StartTime)
            return;
        if (guild.TierResetRulesLastAppliedForSchedule < Schedule.StartTime)
        {
            guild.TierResetRulesLastAppliedForSchedule = Schedule.StartTime;
            guild.SanitizedGuildQuestTierLevel = Schedule.StartTier >= 1 ? Schedule.StartTier : guild.GetTierForNextSchedule();
            guild.GuildQuestCompletedBoards = 0;
        }

        context.VexoContext.LoggingService.Warn(() => "Clearing guild Quest boards on verifycommand");
        guild.GuildQuestTierBoards.Clear();
        guild.GuildQuestStartedTime = Schedule.StartTime;
        guild.GrantBoard(context);
    }
}
