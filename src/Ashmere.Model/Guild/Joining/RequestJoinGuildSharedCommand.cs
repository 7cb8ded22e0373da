namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class RequestJoinGuildSharedCommand : SharedCommand
{
    public PendingGuildJoinRequest Request = null!;
    public Guid GuildId;
    public Guid InboxId;
    public int MaxMembers;
    public List<Guid> BannedFromGuilds = [];

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>(nameof(RequestJoinGuildSharedCommand)) is not { } guild)
            return;
        if (BannedFromGuilds.Contains(GuildId) || guild.IsBanned(context.SenderId))
            context.VexoContext.LoggingService.Error(() => "Trying to join a guild the player is banned from");
        else if (guild.IsBlacklisted || guild.HasMember(context.SenderId))
            return;
        else if (guild.Members.Count < MaxMembers)
            guild.AddJoinRequest(context.SenderId, Request);
        else
            context.SendTrustedCommand(
                new RequestJoinFailedCommand { PlayerId = context.SenderId, GuildId = GuildId, InboxId = InboxId, Request = Request },
                false);
    }
}
