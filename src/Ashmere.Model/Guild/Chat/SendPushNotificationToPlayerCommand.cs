namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Tells the player himself something on his phone.</summary>
public sealed class SendPushNotificationToPlayerCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string? Message;
    public string? AndroidTitle;
    public int IosBadge;

    public SendPushNotificationToPlayerCommand() { }

    public SendPushNotificationToPlayerCommand(PlayerModel player, string message, string androidTitle, int iosBadge)
    {
        Player = new ModelRef<PlayerModel>(player);
        Message = message;
        AndroidTitle = androidTitle;
        IosBadge = iosBadge;
    }

    public override void Execute(ModelCommandContext context) =>
        context.NotificationSendPush(Message ?? "", AndroidTitle ?? "", IosBadge, [context.PublicId]);
}
