namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Lets the player back into a guild.</summary>
public sealed class UnbanPlayerFromGuildSupportCommand : PlayerSupportCommand
{
    public string GuildId = null!;

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        try
        {
            Player.Ref.BannedFromGuilds.Remove(Guid.Parse(GuildId));
        }
        catch (Exception e)
        {
            context.VexoContext.LoggingService.Error(() => $"Unable unban player from Guild Id={GuildId} error={e}");
        }
    }
}
