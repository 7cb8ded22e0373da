namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>All three boards of the guild's tier are complete: asks for the next tier.</summary>
public sealed class ProgressGuildToNextTierCommand : ModelCommand, IReadOnlyModelCommand
{
    public Guid GuildId;
    public int TierLevel;
    public ModelRef<PlayerModel> Player = null!;

    public ProgressGuildToNextTierCommand() { }

    public ProgressGuildToNextTierCommand(PlayerModel player, Guid guildId, int tierLevel)
    {
        Player = new ModelRef<PlayerModel>(player);
        GuildId = guildId;
        TierLevel = tierLevel;
    }

    public override void Execute(ModelCommandContext context)
    {
        if (SocialHelpers.AreQuestBoardsEnabled(Player.Ref, context.GetGed()))
            context.PublishCommand(GuildId, new StartVerifyTierCompleteSharedCommand { GuildId = GuildId, TierLevel = TierLevel });
    }
}
