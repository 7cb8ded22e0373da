namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player no longer wants to join.</summary>
public sealed class CancelRequestJoinGuildCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid GuildId;

    /// <summary>Whether the guild has to hear of it.</summary>
    public bool PlayerCancelled;

    public CancelRequestJoinGuildCommand() { }

    public CancelRequestJoinGuildCommand(PlayerModel player, Guid guildId, bool playerCancelled)
    {
        Player = new ModelRef<PlayerModel>(player);
        GuildId = guildId;
        PlayerCancelled = playerCancelled;
    }

    public override void Execute(ModelCommandContext context)
    {
        if (!SocialHelpers.AreGuildsEnabled(Player.Ref, context.GetGed()))
            return;
        Player.Ref.GuildJoinRequests.Remove(GuildId);
        if (PlayerCancelled)
            context.PublishCommand(GuildId, new CancelRequestJoinGuildSharedCommand { Player = Player });
    }
}
