namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class AddGuildKickSharedCommand : InboxSharedCommand
{
    public Guid GuildId;
    public bool Permanent;

    public AddGuildKickSharedCommand() { }

    public AddGuildKickSharedCommand(Guid playerId, Guid guildId, bool permanent)
    {
        PlayerId = playerId;
        GuildId = guildId;
        Permanent = permanent;
    }

    protected override void Execute(InboxModel inbox, SharedCommandContext context) =>
        inbox.GuildKicks.Add(new InboxModel.GuildKick { GuildId = GuildId, Permanent = Permanent });
}
