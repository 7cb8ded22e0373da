namespace Ashmere.Model;

public sealed class GuildPushNotificationRequest
{
    public Guid Id;
    public NotificationType PushType;

    /// <summary>The public ids of the players to notify.</summary>
    public List<Guid> PushNotificationTokens = [];

    /// <summary>Whether the game data want such news to be sent.</summary>
    public bool IsEnabled(Content.Ged ged) => ged.GetConfig<bool>($"GuildPushNotifications.{PushType}");

    public enum NotificationType
    {
        BoardCompleted = 0,
    }
}
