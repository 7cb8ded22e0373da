namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ClearBanNotificationsSharedCommand : OwnInboxSharedCommand
{
    protected override void Execute(InboxModel inbox, SharedCommandContext context) => inbox.GuildBanNotifications.Clear();
}
