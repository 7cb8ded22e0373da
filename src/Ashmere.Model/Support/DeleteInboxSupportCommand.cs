namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Detaches the player from the inbox, so that the next start makes a new one.</summary>
public sealed class DeleteInboxSupportCommand : PlayerSupportCommand
{
    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var inboxId = player.InboxId;
        context.VexoContext.LoggingService.Warn(() => $"Deleting player inbox {inboxId}");
        player.InboxId = Guid.Empty;
        if (player.Info is not { } info)
            return;
        info.InboxId = Guid.Empty;
        context.SaveDiscoverable(info);
    }
}
