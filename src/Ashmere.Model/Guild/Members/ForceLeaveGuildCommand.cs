namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player forgets a guild that doesn't know him.</summary>
public sealed class ForceLeaveGuildCommand : ModelCommand
{
    public Guid GuildId;
    public ModelRef<PlayerModel> Player = null!;

    public ForceLeaveGuildCommand() { }

    public ForceLeaveGuildCommand(PlayerModel player, Guid guildId)
    {
        Player = new ModelRef<PlayerModel>(player);
        GuildId = guildId;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        context.AnalyticsManager.Analytics.RecordField("GuildId", GuildId);
        context.AnalyticsManager.RegisterAnalyzable(player, null);
        player.ForceLeaveGuildId = Guid.Empty;
        // Only the player's game says that the guild doesn't know him.
        if (player.GuildId != Guid.Empty)
            LeaveGuildSharedCommand.Publish(context, Player, player.GuildId);
        player.GuildId = Guid.Empty;
        player.GuildQuestModelId = Guid.Empty;
        if (GuildId != Guid.Empty)
            context.UnloadSharedModel(GuildId);
        GuildRewardClearNotificationsSharedCommand.PublishIfEnabled(context, player);
    }
}
