namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class AddGuildUnbanNotificationSharedCommand : InboxSharedCommand
{
    public Guid GuildId;
    public long UnbanTime;

    public AddGuildUnbanNotificationSharedCommand() { }

    public AddGuildUnbanNotificationSharedCommand(Guid playerId, Guid guildId, long unbanTime)
    {
        PlayerId = playerId;
        GuildId = guildId;
        UnbanTime = unbanTime;
    }

    protected override void Execute(InboxModel inbox, SharedCommandContext context) =>
        inbox.GuildUnbanNotifications.Add(new InboxModel.UnbanNotification { GuildId = GuildId, Time = UnbanTime });
}
