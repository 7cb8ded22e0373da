namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ConsumeGuildUnbansSharedCommand : OwnInboxSharedCommand
{
    protected override void Execute(InboxModel inbox, SharedCommandContext context)
    {
        foreach (var unban in inbox.GuildUnbans)
            if (inbox.GuildKicks.RemoveAll(kick => kick.Permanent && kick.GuildId == unban.GuildId) == 0)
                context.VexoContext.LoggingService.Warn(() =>
                    $"{nameof(ConsumeGuildUnbansSharedCommand)}: couldn't find any Ban on the kicks inbox for GuildId:{unban.GuildId}");
        inbox.GuildUnbans.Clear();
    }
}
