namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class AddGuildResponseSharedCommand : InboxSharedCommand
{
    public InboxModel.GuildResponse Response = null!;

    public AddGuildResponseSharedCommand() { }

    public AddGuildResponseSharedCommand(Guid playerId, Guid guildId, bool accepted, long time, PendingGuildJoinRequest? request)
    {
        PlayerId = playerId;
        Response = new InboxModel.GuildResponse { GuildId = guildId, Accepted = accepted, Time = time, Request = request };
    }

    protected override void Execute(InboxModel inbox, SharedCommandContext context) => inbox.GuildResponses.Add(Response);
}
