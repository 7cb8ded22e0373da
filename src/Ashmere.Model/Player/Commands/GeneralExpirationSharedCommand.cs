namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>
/// Removes from the player's inbox the guild rewards whose time is over. Older games send it; this one has the player get them.
/// </summary>
public sealed class GeneralExpirationSharedCommand : OwnInboxSharedCommand
{
    public long Time;

    public GeneralExpirationSharedCommand() { }

    public GeneralExpirationSharedCommand(long time) => Time = time;

    protected override void Execute(InboxModel inbox, SharedCommandContext context) =>
        inbox.GuildRewardNotifications?.RemoveAll(notification => notification.HasExpired(Time));
}
