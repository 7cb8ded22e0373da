namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ClearInactivityNotificationsSharedCommand : OwnInboxSharedCommand
{
    protected override void Execute(InboxModel inbox, SharedCommandContext context) => inbox.InactivityNotification = default;
}
