namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Tells all other members something on their phones.</summary>
public sealed class SendPushNotificationToGuildCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string? Message;
    public string? AndroidTitle;
    public int IosBadge;

    public SendPushNotificationToGuildCommand() { }

    public SendPushNotificationToGuildCommand(PlayerModel player, string message, string androidTitle, int iosBadge)
    {
        Player = new ModelRef<PlayerModel>(player);
        Message = message;
        AndroidTitle = androidTitle;
        IosBadge = iosBadge;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (player.GuildId == Guid.Empty)
            throw new InvalidOperationException("Player has to belong to guild in order to send push notifications to guild members!");
        context.PublishCommand(player.GuildId, new SendPushNotificationToGuildSharedCommand
        {
            Message = Message, AndroidTitle = AndroidTitle, IosBadge = IosBadge,
        });
    }
}
