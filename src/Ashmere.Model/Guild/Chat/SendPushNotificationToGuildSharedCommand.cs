namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class SendPushNotificationToGuildSharedCommand : SharedCommand
{
    public string? Message;
    public string? AndroidTitle;
    public int IosBadge;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>(nameof(SendPushNotificationToGuildSharedCommand)) is { } guild
            && guild.HasMember(context.SenderId))
            context.SendTrustedCommand(
                new SendPushNotificationToGuildTrustedCommand
                {
                    Message = Message,
                    AndroidTitle = AndroidTitle,
                    IosBadge = IosBadge,
                    PushNotificationTokens = [.. guild.Members.Keys.Where(id => id != context.SenderId)],
                },
                false);
    }
}
