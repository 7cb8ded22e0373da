namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class SendPushNotificationToGuildTrustedCommand : TrustedCommand, IReadOnlyModelCommand
{
    public string? Message;
    public string? AndroidTitle;
    public int IosBadge;

    /// <summary>The players' public ids.</summary>
    public List<Guid> PushNotificationTokens = [];

    public override void Execute(ModelCommandContext context) =>
        context.NotificationSendPush(Message ?? "", AndroidTitle ?? "", IosBadge, PushNotificationTokens);
}
