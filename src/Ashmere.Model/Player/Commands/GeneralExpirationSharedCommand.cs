namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Removes from the player's inbox the guild rewards that can no longer be claimed.</summary>
public sealed class GeneralExpirationSharedCommand : SharedCommand
{
    public long Time;

    public GeneralExpirationSharedCommand() { }

    public GeneralExpirationSharedCommand(long time) => Time = time;

    public override void Execute(SharedCommandContext context)
    {
        var inbox = (InboxModel)context.SharedModel;
        inbox.GuildRewardNotifications ??= [];
        inbox.GuildRewardNotifications.RemoveAll(notification => notification.HasExpired(Time));
    }
}
