namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ConsumeGuildKicksSharedCommand : OwnInboxSharedCommand
{
    /// <summary>Kept for older games.</summary>
    public Guid GuildId;

    public long Time;

    protected override void Execute(InboxModel inbox, SharedCommandContext context)
    {
        inbox.GuildKicks.Clear();
        if (inbox.Inactivity.IsValid)
            inbox.InactivityNotification = new InboxModel.GuildInactivityNotification
            {
                GuildId = inbox.Inactivity.GuildId, Handling = inbox.Inactivity.Handling, Time = Time,
            };
        inbox.Inactivity = default;
    }
}
