namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Takes all the guild's rewards that wait in the player's inbox.</summary>
public sealed class GuildRewardConsumeNotificationsCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public GuildRewardConsumeNotificationsCommand() { }

    public GuildRewardConsumeNotificationsCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (FeatureUnlock.IsEnabled(player, context.GetGed(), Content.GameFeature.GuildReward))
            context.PublishCommand(player.InboxId, new GuildRewardConsumeNotificationsSharedCommand
            {
                Player = Player, GuildId = player.GuildId, Time = context.Time,
            });
        else
            context.VexoContext.LoggingService.Error(() => "Guild rewards are disabled.");
    }
}
