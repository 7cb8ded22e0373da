namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ClearBanNotificationsCommand : InboxCommand
{
    public ClearBanNotificationsCommand() { }

    public ClearBanNotificationsCommand(PlayerModel player)
        : base(player)
    {
    }

    protected override SharedCommand CreateSharedCommand() => new ClearBanNotificationsSharedCommand();
}
