namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class GuildRewardConsumeNotificationsSharedCommand : OwnInboxSharedCommand
{
    public ModelRef<PlayerModel> Player = null!;

    /// <summary>Kept for older games.</summary>
    public Guid GuildId;

    public long Time;

    /// <summary>Answers whether the player may have such rewards.</summary>
    internal static bool PublishIfEnabled(ModelCommandContext context, ModelRef<PlayerModel> player)
    {
        if (!FeatureUnlock.IsEnabled(player.Ref, context.GetGed(), Content.GameFeature.GuildReward))
            return false;
        context.PublishCommand(player.Ref.InboxId, new GuildRewardConsumeNotificationsSharedCommand
        {
            Player = player, GuildId = player.Ref.GuildId, Time = context.Time,
        });
        return true;
    }

    protected override void Execute(InboxModel inbox, SharedCommandContext context)
    {
        // Also those of a former guild: they were given to its member.
        GuildRewardNotification[] rewards = [.. inbox.GuildRewardNotifications ?? []];
        inbox.GuildRewardNotifications = [];
        context.SendTrustedCommand(
            new GuildRewardReceiveGachaTrustedCommand { Player = Player, Notifications = rewards, Time = Time }, false);
    }
}
