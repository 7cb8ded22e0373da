namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player is no member any more, so the guild's rewards are for others.</summary>
public sealed class GuildRewardClearNotificationsSharedCommand : OwnInboxSharedCommand
{
    internal static void PublishIfEnabled(ModelCommandContext context, PlayerModel player)
    {
        if (FeatureUnlock.IsEnabled(player, context.GetGed(), Content.GameFeature.GuildReward))
            context.PublishCommand(player.InboxId, new GuildRewardClearNotificationsSharedCommand());
    }

    protected override void Execute(InboxModel inbox, SharedCommandContext context) => inbox.GuildRewardNotifications = [];
}
