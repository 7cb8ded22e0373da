namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ProcessGuildResponseSharedCommand : OwnInboxSharedCommand
{
    public Guid GuildId;

    protected override void Execute(InboxModel inbox, SharedCommandContext context)
    {
        if (inbox.GuildResponses.FindLast(response => !response.Processed && response.GuildId == GuildId) is { } answer)
            answer.Processed = true;
    }
}
