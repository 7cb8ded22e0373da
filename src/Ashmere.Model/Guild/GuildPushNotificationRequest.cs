namespace Ashmere.Model;

public sealed class GuildPushNotificationRequest
{
    public Guid Id;
    public NotificationType PushType;

    /// <summary>The public ids of the players to notify.</summary>
    public List<Guid>? PushNotificationTokens;

    public enum NotificationType
    {
        BoardCompleted = 0,
    }
}
