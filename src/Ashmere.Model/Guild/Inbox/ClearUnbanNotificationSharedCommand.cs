namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ClearUnbanNotificationSharedCommand : OwnInboxSharedCommand
{
    public Guid UnbanNotificationToClean;

    protected override string Name => "ClearUnbanNotificationsSharedCommand";

    protected override void Execute(InboxModel inbox, SharedCommandContext context) =>
        inbox.RemoveGuildUnbanNotification(UnbanNotificationToClean);
}
