namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Asks the game to bring the player back into a guild.</summary>
public sealed class GuildIdRestorationRequestSupportCommand : PlayerSupportCommand
{
    public string GuildId = null!;

    public override void Execute(ModelCommandContext context)
    {
        if (!Guid.TryParse(GuildId, out var id))
            context.VexoContext.LoggingService.Error(() => $"Failed to parse guild id {GuildId}");
        else if (id == Guid.Empty)
            context.VexoContext.LoggingService.Error(() => "Guild id to restore is empty");
        else
            Player.Ref.GuildIdToRestore = id;
    }
}
