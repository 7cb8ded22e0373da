namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ClearUnbanNotificationCommand : InboxCommand
{
    /// <summary>The guild's id.</summary>
    public Guid UnbanNotificationToClean;

    public ClearUnbanNotificationCommand() { }

    public ClearUnbanNotificationCommand(PlayerModel player, Guid unbanNotificationToClean)
        : base(player) => UnbanNotificationToClean = unbanNotificationToClean;

    protected override bool NeedsGuilds => false;

    protected override SharedCommand CreateSharedCommand() =>
        new ClearUnbanNotificationSharedCommand { UnbanNotificationToClean = UnbanNotificationToClean };
}
