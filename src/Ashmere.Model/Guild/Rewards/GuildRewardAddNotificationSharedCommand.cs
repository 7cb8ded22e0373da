namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class GuildRewardAddNotificationSharedCommand : InboxSharedCommand
{
    public Guid GuildId;
    public string RewardId = "";
    public long ExpirationTime;

    protected override void Execute(InboxModel inbox, SharedCommandContext context) =>
        (inbox.GuildRewardNotifications ??= []).Add(new GuildRewardNotification
        {
            GuildId = GuildId, SenderId = context.SenderId, RewardId = RewardId, ExpirationTime = ExpirationTime,
        });
}
