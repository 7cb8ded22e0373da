namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ClearKickNotificationsSharedCommand : OwnInboxSharedCommand
{
    protected override void Execute(InboxModel inbox, SharedCommandContext context) => inbox.GuildKickNotifications.Clear();
}
