namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Ends the attempt to give a player back his guild, well or not.</summary>
public sealed class GuildIdRestorationResponseCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public bool PlayerIsInGuild;

    public GuildIdRestorationResponseCommand() { }

    public GuildIdRestorationResponseCommand(PlayerModel player, bool playerIsInGuild)
    {
        Player = new ModelRef<PlayerModel>(player);
        PlayerIsInGuild = playerIsInGuild;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var guildId = player.GuildIdToRestore;
        var log = context.VexoContext.LoggingService;
        var problem = player.GuildId != Guid.Empty ? $"Player is already in guild {player.GuildId}"
            : guildId == Guid.Empty ? "Guild id to restore is empty"
            : !PlayerIsInGuild ? $"Player could not be found in guild {guildId}"
            : null;
        context.UnloadSharedModel(guildId);
        if (problem != null)
            log.Error(() => problem);
        else
        {
            log.Info(() => $"Player guild was restored to {guildId}");
            player.GuildId = guildId;
            player.Info!.GuildId = guildId;
        }
        player.GuildIdToRestore = Guid.Empty;
    }
}
