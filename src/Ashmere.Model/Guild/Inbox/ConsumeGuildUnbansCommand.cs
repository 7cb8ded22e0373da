namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player may come back to some guilds.</summary>
public sealed class ConsumeGuildUnbansCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public List<InboxModel.GuildUnban> UnbannedFromGuilds = [];

    public ConsumeGuildUnbansCommand() { }

    public ConsumeGuildUnbansCommand(PlayerModel player, List<InboxModel.GuildUnban> unbannedFromGuilds)
    {
        Player = new ModelRef<PlayerModel>(player);
        UnbannedFromGuilds = unbannedFromGuilds;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (!SocialHelpers.IsGuildUnbanningEnabled(player, context.GetGed()))
            return;
        foreach (var unban in UnbannedFromGuilds)
            if (player.BannedFromGuilds.RemoveAll(id => id == unban.GuildId) == 0)
                context.VexoContext.LoggingService.Warn(() =>
                    $"{nameof(ConsumeGuildUnbansCommand)}: couldn't find any match on BannedFromGuilds for GuildId:{unban.GuildId}");
        context.PublishCommand(player.InboxId, new ConsumeGuildUnbansSharedCommand());
    }
}
