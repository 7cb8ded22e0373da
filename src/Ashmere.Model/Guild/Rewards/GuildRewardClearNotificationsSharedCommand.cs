namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Kept for older games. In this one, whoever leaves his guild gets what it has given him.</summary>
public sealed class GuildRewardClearNotificationsSharedCommand : OwnInboxSharedCommand
{
    protected override void Execute(InboxModel inbox, SharedCommandContext context) => inbox.GuildRewardNotifications = [];
}
