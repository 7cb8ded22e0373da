namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class LeaveGuildSharedCommand : SharedCommand
{
    public Guid GuildId;
    public ModelRef<PlayerModel> Player = null!;
    public string? LeaveMessage;
    public long LeaveTime;
    public GuildModel.MemberRemovalInfo RemovalInfo;

    /// <summary>Has the guild forget the player, as a member and as somebody who waits to become one.</summary>
    public static void Publish(
        ModelCommandContext context, ModelRef<PlayerModel> player, Guid guildId,
        GuildMemberRemovalReason reason = GuildMemberRemovalReason.Voluntary, string? leaveMessage = null) =>
        context.PublishCommand(guildId, new LeaveGuildSharedCommand
        {
            GuildId = guildId,
            Player = player,
            LeaveMessage = leaveMessage,
            LeaveTime = context.Time,
            RemovalInfo = new GuildModel.MemberRemovalInfo(
                context.PublicId, player.Ref.InboxId, reason, context.Time, player.Ref, context.GetGed()),
        });

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>(nameof(LeaveGuildSharedCommand)) is not { } guild)
            return;
        var removal = RemovalInfo;
        if (!removal.IsValid)
        {
            removal.Reason = GuildMemberRemovalReason.Voluntary;
            removal.Time = LeaveTime;
        }
        removal.MemberId = context.SenderId;
        guild.RemoveJoinRequest(context.SenderId);

        // Whoever was removed before has nothing more to say here, but still has to forget the guild.
        if (guild.RemoveMember(context, removal))
        {
            guild.PublishDiscovery(context);
            if (removal.Reason != GuildMemberRemovalReason.InactivityKick && !string.IsNullOrEmpty(LeaveMessage))
                context.PublishMessage(
                    guild.ChatBrokerId, new JoinLeaveChatSharedMessage { Message = LeaveMessage, Time = LeaveTime });
        }
        else
            context.UnsubscribeBroker(guild.ChatBrokerId);

        context.SendTrustedCommand(new LeaveGuildSuccessfulCommand { GuildId = GuildId, Player = Player }, false);
    }
}
