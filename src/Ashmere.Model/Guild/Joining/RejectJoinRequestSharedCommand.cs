namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class RejectJoinRequestSharedCommand : SharedCommand
{
    public Guid PlayerId;
    public List<Content.GuildRank> GuildRanks = [];
    public Guid InboxId;
    public PendingGuildJoinRequest? Request;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>(nameof(RejectJoinRequestSharedCommand)) is { } guild
            && guild.IsActionAllowed(context.SenderId, PlayerId, GuildRankAction.Accept, GuildRanks)
            && guild.RemoveJoinRequest(PlayerId))
            context.SendTrustedCommand(
                new AcceptJoinFailedCommand
                {
                    GuildId = context.SharedModelId, InboxId = InboxId, Request = Request, PlayerId = PlayerId,
                },
                false);
    }
}
