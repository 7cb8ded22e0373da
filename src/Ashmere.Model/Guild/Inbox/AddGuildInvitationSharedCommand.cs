namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class AddGuildInvitationSharedCommand : InboxSharedCommand
{
    public InboxModel.GuildInvitation Invitation = null!;

    public AddGuildInvitationSharedCommand() { }

    public AddGuildInvitationSharedCommand(Guid playerId, Guid guildId, Guid senderId, long time)
    {
        PlayerId = playerId;
        Invitation = new InboxModel.GuildInvitation { GuildId = guildId, SenderId = senderId, Time = time };
    }

    protected override void Execute(InboxModel inbox, SharedCommandContext context) => inbox.GuildInvitations.Add(Invitation);
}
