namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class HandleGuildInactivitySharedCommand : SharedCommand
{
    public InactiveGuildMember InactiveLeader;
    public List<InactiveGuildMember> InactiveMembers = [];
    public string? DemotionMessage;
    public string? AutokickMessage;
    public GuildModel.MemberRemovalInfo RemovalInfo;

    public override void Execute(SharedCommandContext context)
    {
        var guild = (GuildModel)context.SharedModel;
        if (!guild.HasMember(context.SenderId) || !RemovalInfo.IsInactivityHandlingEnabled)
            return;
        guild.SetLastActiveTimeForPlayer(context.SenderId, RemovalInfo.Time);
        var kicked = InactiveMembers.Count(member => !guild.IsLeader(member.Id) && TryKick(context, guild, member));
        var isLeaderReplaced = false;
        if (guild.IsLeader(InactiveLeader.Id))
        {
            var isLeaderKicked = TryKick(context, guild, InactiveLeader);
            isLeaderReplaced = isLeaderKicked || TryDemote(context, guild);
            kicked += isLeaderKicked ? 1 : 0;
        }

        guild.PublishDiscovery(context);
        if (kicked > 0)
            Tell(context, guild, AutokickMessage, kicked);
        if (isLeaderReplaced)
            Tell(context, guild, DemotionMessage, 1);
        if (kicked > 0 || isLeaderReplaced)
            context.SendTrustedCommand(
                new HandleInactivityAnalyticsCommand { KickedPlayers = kicked, DemotedPlayers = isLeaderReplaced ? 1 : 0 }, false);
    }

    private bool TryKick(SharedCommandContext context, GuildModel guild, InactiveGuildMember member)
    {
        if (!member.IsValid
            || member.Handling != InactiveGuildMemberHandling.Kick
            || !guild.HasMember(member.Id)
            || RemovalInfo.Time - guild.GetLastActiveTime(member.Id) < RemovalInfo.DurationUntilAutokick)
            return false;
        var removal = RemovalInfo;
        removal.MemberId = member.Id;
        removal.Reason = GuildMemberRemovalReason.InactivityKick;
        guild.RemoveMember(context, removal);
        Notify(context, member);
        return true;
    }

    private bool TryDemote(SharedCommandContext context, GuildModel guild)
    {
        if (!InactiveLeader.IsValid
            || InactiveLeader.Handling != InactiveGuildMemberHandling.Demote
            || RemovalInfo.Time - guild.GetLastActiveTime(InactiveLeader.Id) < RemovalInfo.DurationUntilDemotion
            || !guild.DemoteMember(new GuildModel.MemberDemotionInfo(RemovalInfo, false) { MemberId = InactiveLeader.Id }))
            return false;
        Notify(context, InactiveLeader);
        return true;
    }

    private void Notify(SharedCommandContext context, InactiveGuildMember member) => context.PublishCommand(
        member.InboxId,
        new NotifyHandledInactiveGuildMemberSharedCommand
        {
            PlayerId = member.Id, GuildId = context.SharedModelId, Time = RemovalInfo.Time, Handling = member.Handling,
        });

    private void Tell(SharedCommandContext context, GuildModel guild, string? message, int count)
    {
        if (message != null)
            context.PublishMessage(guild.ChatBrokerId, new JoinLeaveChatSharedMessage
            {
                Message = message.Replace("{0}", $"{count}", StringComparison.Ordinal), Time = RemovalInfo.Time,
            });
    }
}
