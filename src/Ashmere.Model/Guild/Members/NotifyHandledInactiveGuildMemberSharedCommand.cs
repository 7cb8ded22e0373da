namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Tells a player in his inbox that he was away for too long.</summary>
public sealed class NotifyHandledInactiveGuildMemberSharedCommand : InboxSharedCommand
{
    public Guid GuildId;
    public long Time;
    public InactiveGuildMemberHandling Handling;

    protected override void Execute(InboxModel inbox, SharedCommandContext context) =>
        inbox.Inactivity = new InboxModel.GuildInactivity { GuildId = GuildId, Handling = Handling };
}
