namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>A board of the guild is complete.</summary>
public sealed class IncrementGuildCompletedBoardsSharedCommand : SharedCommand
{
    public ModelRef<PlayerModel>? Player;
    public long Time;
    public Guid BoardId;
    public int BoardTier;
    public int BoardIndex;
    public long BoardCompletionRegistryLifespan;
    public int BoardCompletionRegistryCapacity;

    public override void Execute(SharedCommandContext context)
    {
        var guild = (GuildModel)context.SharedModel;
        if (!guild.HasMember(context.SenderId))
            return;
        guild.OnBoardCompleted(
            BoardId, BoardTier, BoardIndex, Time, BoardCompletionRegistryLifespan, BoardCompletionRegistryCapacity);
        if (Player != null)
            context.SendTrustedCommand(
                new RequestPushNotificationToGuildTrustedCommand
                {
                    Player = Player,
                    Request = new GuildPushNotificationRequest
                    {
                        Id = BoardId.Derive(BoardIndex + 1),
                        PushType = GuildPushNotificationRequest.NotificationType.BoardCompleted,
                        PushNotificationTokens = [.. guild.Members.Keys.Where(id => id != context.SenderId)],
                    },
                },
                false);
        guild.PublishDiscovery(context);
    }
}
