namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Removes from the player's inbox the guild rewards that can no longer be claimed.</summary>
public sealed class GeneralExpirationSharedCommand : OwnInboxSharedCommand
{
    public long Time;

    public GeneralExpirationSharedCommand() { }

    public GeneralExpirationSharedCommand(long time) => Time = time;

    protected override void Execute(InboxModel inbox, SharedCommandContext context) =>
        inbox.GuildRewardNotifications?.RemoveAll(notification => notification.HasExpired(Time));
}
