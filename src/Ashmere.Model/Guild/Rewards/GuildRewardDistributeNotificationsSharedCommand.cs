namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class GuildRewardDistributeNotificationsSharedCommand : SharedCommand
{
    public string RewardId = "";
    public long ClaimDuration;
    public PlayerInbox[] Targets = [];
    public bool CanSenderClaim;
    public long Time;

    public override void Execute(SharedCommandContext context)
    {
        var guild = (GuildModel)context.SharedModel;
        if (!guild.HasMember(context.SenderId))
            return;
        var log = context.VexoContext.LoggingService;
        foreach (var target in Targets)
            if (guild.HasMember(target.PlayerId))
                context.PublishCommand(target.InboxId, new GuildRewardAddNotificationSharedCommand
                {
                    PlayerId = target.PlayerId,
                    GuildId = context.SharedModelId,
                    RewardId = RewardId,
                    ExpirationTime = ClaimDuration < 1 ? 0 : Time + ClaimDuration,
                });
            else
                log.Error(() => $"Member {target.PlayerId} could not be found.");

        foreach (var id in guild.Members.Keys)
            if ((CanSenderClaim || id != context.SenderId) && !Array.Exists(Targets, target => target.PlayerId == id))
                log.Error(() => $"Reward was not sent to member {id}.");
        context.PublishMessage(guild.ChatBrokerId, new SystemChatSharedMessage
        {
            MessageType = ChatConstants.GuildRewardNotification,
            Data = new OrderedDictionary<string, string> { ["RewardId"] = RewardId },
            Time = Time,
        });
    }
}
