namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Support said that the player lost his guild: asks for it, to see whether it still knows him.</summary>
public sealed class GuildIdRestorationLoadCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public GuildIdRestorationLoadCommand() { }

    public GuildIdRestorationLoadCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var log = context.VexoContext.LoggingService;
        if (player.GuildId != Guid.Empty)
        {
            player.GuildIdToRestore = Guid.Empty;
            log.Warn(() => $"Player is already in guild {player.GuildId}");
        }
        else if (player.GuildIdToRestore == Guid.Empty)
            log.Error(() => "Guild id to restore is empty");
        else
            context.LoadSharedModel(player.GuildIdToRestore);
    }
}
