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
        var player = Player.Ref;
        if (!SocialHelpers.AreGuildsEnabled(player, context.GetGed()))
            return;
        player.GuildJoinRequests.Remove(GuildId);
        // Nobody has two guilds, and this one may have let him in meanwhile.
        if (player.GuildId != Guid.Empty && player.GuildId != GuildId)
            LeaveGuildSharedCommand.Publish(context, Player, GuildId);
        else if (PlayerCancelled)
            context.PublishCommand(GuildId, new CancelRequestJoinGuildSharedCommand { Player = Player });
    }
}
