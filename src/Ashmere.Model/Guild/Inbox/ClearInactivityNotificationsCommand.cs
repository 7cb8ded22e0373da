namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ClearInactivityNotificationsCommand : InboxCommand
{
    public ClearInactivityNotificationsCommand() { }

    public ClearInactivityNotificationsCommand(PlayerModel player)
        : base(player)
    {
    }

    protected override SharedCommand CreateSharedCommand() => new ClearInactivityNotificationsSharedCommand();
}
