namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class GuildRewardConsumeNotificationsSharedCommand : OwnInboxSharedCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid GuildId;
    public long Time;

    protected override void Execute(InboxModel inbox, SharedCommandContext context)
    {
        // Rewards are for members, so those of a former guild are lost.
        var rewards = (inbox.GuildRewardNotifications ?? []).ToLookup(notification => notification.GuildId == GuildId);
        foreach (var lost in rewards[false])
            context.VexoContext.LoggingService.Error(() => $"Reward {lost.RewardId} was not given.");
        inbox.GuildRewardNotifications = [];
        context.SendTrustedCommand(
            new GuildRewardReceiveGachaTrustedCommand { Player = Player, Notifications = [.. rewards[true]], Time = Time }, false);
    }
}
