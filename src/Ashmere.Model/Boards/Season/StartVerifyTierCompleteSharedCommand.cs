namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The guild asks its board, which alone knows what is done.</summary>
public sealed class StartVerifyTierCompleteSharedCommand : SharedCommand
{
    public Guid GuildId;
    public int TierLevel;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>(nameof(StartVerifyTierCompleteSharedCommand)) is { } guild
            && guild.HasMember(context.SenderId)
            && guild.SanitizedGuildQuestTierLevel + 1 == TierLevel
            && guild.GuildQuestBoardForCurrentTier != Guid.Empty)
            context.PublishCommand(
                guild.GuildQuestBoardForCurrentTier,
                new VerifyTierCompleteSharedCommand { GuildId = context.SharedModelId, TierLevel = TierLevel });
    }
}
