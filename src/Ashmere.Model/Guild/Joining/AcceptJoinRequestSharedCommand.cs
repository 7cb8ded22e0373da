namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class AcceptJoinRequestSharedCommand : SharedCommand
{
    public Guid PlayerId;
    public Guid GuildId;
    public Guid InboxId;
    public int MaxMembers;
    public PendingGuildJoinRequest Request = null!;
    public long JoinTime;
    public List<Content.GuildRank> GuildRanks = [];

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>(nameof(AcceptJoinRequestSharedCommand)) is not { } guild
            || !guild.IsActionAllowed(context.SenderId, PlayerId, GuildRankAction.Accept, GuildRanks))
            return;
        guild.SetLastActiveTimeForPlayer(context.SenderId, JoinTime);
        var isWaiting = guild.RemoveJoinRequest(PlayerId);
        if (isWaiting && guild.Members.Count < MaxMembers)
        {
            guild.AddMember(PlayerId, GuildRank.Member, JoinTime);
            guild.PublishDiscovery(context);
        }

        GuildResponseTrustedCommand answer =
            guild.HasMember(PlayerId) ? new AcceptJoinRequestSuccessCommand() : new AcceptJoinFailedCommand();
        answer.GuildId = GuildId;
        answer.InboxId = InboxId;
        answer.Request = Request;
        // Whoever took the request back, or has his answer, hears nothing.
        answer.PlayerId = isWaiting ? PlayerId : Guid.Empty;
        context.SendTrustedCommand(answer, false);
    }
}
