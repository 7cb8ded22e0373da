namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ProgressGuildToNextTierSharedCommand : SharedCommand
{
    public int TierLevel;

    public override void Execute(SharedCommandContext context)
    {
        // Two members may have asked at the same moment.
        if (context.GetModel<GuildModel>(nameof(ProgressGuildToNextTierSharedCommand)) is not { } guild
            || guild.SanitizedGuildQuestTierLevel + 1 != TierLevel)
            return;
        guild.SanitizedGuildQuestTierLevel = TierLevel;
        guild.GrantBoard(context);
    }
}
