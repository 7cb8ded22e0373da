namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>
/// The player's progress is news for the whole guild. The player's game puts it into words and sends
/// <see cref="SendRequestedPushNotificationToGuildCommand"/>.
/// </summary>
public sealed class RequestPushNotificationToGuildTrustedCommand : TrustedCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public GuildPushNotificationRequest Request = null!;

    public override void Execute(ModelCommandContext context)
    {
        if (Request.IsEnabled(context.GetGed()))
            (Player.Ref.GuildPushNotificationRequests ??= []).Add(Request);
    }
}
