namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class AddGuildUnbanSharedCommand : InboxSharedCommand
{
    public Guid GuildId;

    public AddGuildUnbanSharedCommand() { }

    public AddGuildUnbanSharedCommand(Guid playerId, Guid guildId)
    {
        PlayerId = playerId;
        GuildId = guildId;
    }

    protected override void Execute(InboxModel inbox, SharedCommandContext context) =>
        inbox.GuildUnbans.Add(new InboxModel.GuildUnban { GuildId = GuildId });
}
