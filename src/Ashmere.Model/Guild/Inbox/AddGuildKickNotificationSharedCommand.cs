namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class AddGuildKickNotificationSharedCommand : InboxSharedCommand
{
    public Guid GuildId;
    public long KickTime;
    public bool Permanent;

    public AddGuildKickNotificationSharedCommand() { }

    public AddGuildKickNotificationSharedCommand(Guid playerId, Guid guildId, long kickTime, bool permanent)
    {
        PlayerId = playerId;
        GuildId = guildId;
        KickTime = kickTime;
        Permanent = permanent;
    }

    protected override void Execute(InboxModel inbox, SharedCommandContext context)
    {
        if (Permanent)
            inbox.GuildBanNotifications.Add(new InboxModel.BanNotification { GuildId = GuildId, Time = KickTime });
        else
            inbox.GuildKickNotifications.Add(new InboxModel.KickNotification { GuildId = GuildId, Time = KickTime });
    }
}
