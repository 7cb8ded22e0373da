namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class KickGuildMemberSharedCommand : SharedCommand
{
    public Guid TargetId;
    public Guid TargetInboxId;
    public List<Content.GuildRank> GuildRanks = [];
    public string? Message;
    public bool Permanent;
    public long Time;
    public GuildModel.MemberRemovalInfo RemovalInfo;

    public override void Execute(SharedCommandContext context)
    {
        var action = Permanent ? GuildRankAction.Ban : GuildRankAction.Kick;
        if (context.GetModel<GuildModel>(nameof(KickGuildMemberSharedCommand)) is not { } guild
            || !guild.IsActionAllowed(context.SenderId, TargetId, action, GuildRanks))
            return;
        var removal = RemovalInfo;
        if (!removal.IsValid)
        {
            removal.MemberId = TargetId;
            removal.MemberInboxId = TargetInboxId;
            removal.Reason = Permanent ? GuildMemberRemovalReason.BanRequest : GuildMemberRemovalReason.KickRequest;
            removal.Time = Time;
        }

        if (!guild.RemoveMember(context, removal) && !guild.OverruleDeparture(removal))
            return;
        guild.PublishDiscovery(context);
        context.SendTrustedCommand(
            new KickSuccesfulCommand
            {
                TargetInboxId = TargetInboxId,
                GuildId = context.SharedModelId,
                ChatBrokerId = guild.ChatBrokerId,
                Message = Message,
                Permanent = Permanent,
                TargetId = TargetId,
            },
            false);
    }
}
