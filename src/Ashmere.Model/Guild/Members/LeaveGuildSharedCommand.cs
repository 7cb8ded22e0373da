namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class LeaveGuildSharedCommand : SharedCommand
{
    public Guid GuildId;
    public ModelRef<PlayerModel> Player = null!;
    public string? LeaveMessage;
    public long LeaveTime;
    public GuildModel.MemberRemovalInfo RemovalInfo;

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

        // Whoever was removed before has nothing more to say here, but still has to forget the guild.
        if (guild.RemoveMember(removal))
        {
            guild.PublishDiscovery(context);
            if (removal.Reason != GuildMemberRemovalReason.InactivityKick && !string.IsNullOrEmpty(LeaveMessage))
                context.PublishMessage(
                    guild.ChatBrokerId, new JoinLeaveChatSharedMessage { Message = LeaveMessage, Time = LeaveTime });
        }

        context.UnsubscribeBroker(guild.ChatBrokerId);
        context.SendTrustedCommand(new LeaveGuildSuccessfulCommand { GuildId = GuildId, Player = Player }, false);
    }
}
