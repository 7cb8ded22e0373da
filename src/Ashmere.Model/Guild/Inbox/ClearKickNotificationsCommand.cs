namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ClearKickNotificationsCommand : InboxCommand
{
    public ClearKickNotificationsCommand() { }

    public ClearKickNotificationsCommand(PlayerModel player)
        : base(player)
    {
    }

    protected override SharedCommand CreateSharedCommand() => new ClearKickNotificationsSharedCommand();
}
