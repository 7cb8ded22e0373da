namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class SendRequestedPushNotificationToGuildCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid RequestId;
    public string? Message;
    public string? AndroidTitle;
    public int IosBadge;

    public SendRequestedPushNotificationToGuildCommand() { }

    public SendRequestedPushNotificationToGuildCommand(
        PlayerModel player, Guid requestId, string message, string androidTitle, int iosBadge)
    {
        Player = new ModelRef<PlayerModel>(player);
        RequestId = requestId;
        Message = message;
        AndroidTitle = androidTitle;
        IosBadge = iosBadge;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (player.GuildId == Guid.Empty)
            throw new InvalidOperationException("Player has to belong to guild in order to send push notifications to guild members!");
        if (player.GuildPushNotificationRequests?.Find(request => request.Id == RequestId) is not { } request)
            return;
        player.GuildPushNotificationRequests.Remove(request);
        if (request.IsEnabled(context.GetGed()))
            context.SendTrustedCommand(new SendPushNotificationToGuildTrustedCommand
            {
                Message = Message,
                AndroidTitle = AndroidTitle,
                IosBadge = IosBadge,
                PushNotificationTokens = request.PushNotificationTokens,
            });
    }
}
