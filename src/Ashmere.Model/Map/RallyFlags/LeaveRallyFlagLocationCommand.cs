/*
 * Ends a visit: tells the guild, records guild and flag for analytics, and clears the flag id in
 * the player. A player without a guild has nobody to tell, so that case is only logged, and the id
 * is cleared all the same.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player plays at his own place again.</summary>
public sealed class LeaveRallyFlagLocationCommand : ModelCommand
{
    /// <summary>Kept for older games.</summary>
    public Guid PlayerId;

    public ModelRef<PlayerModel> Player = null!;

    public LeaveRallyFlagLocationCommand() { }

    public LeaveRallyFlagLocationCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (player.GuildId == Guid.Empty)
            context.VexoContext.LoggingService.Error(() =>
                "Player leaving the Rally Flag does not belong to a guild! "
                + "Player may remain in the Guilds RallyFlag until it expires and is destroyed.");
        else
        {
            // Read before the field is cleared below, as the message and the report both need it.
            // Only a player with a guild must have an id here; without one, null does no harm.
            var flagId = player.CurrentlyVisitedRallyFlagId
                ?? throw new InvalidOperationException(
                    "Player needs to have CurrentlyVisitedRallyFlagId set in order to leave the Rally Flag!");
            context.PublishCommand(
                player.GuildId, new LeaveRallyFlagLocationSharedCommand { PlayerId = context.PublicId, RallyFlagId = flagId });
            context.AnalyticsManager.Analytics.RecordField("GuildId", player.GuildId);
            context.AnalyticsManager.Analytics.RecordField("RallyFlagId", flagId);
        }
        // Stands after both branches, so that losing the guild can't keep a player at the flag.
        player.CurrentlyVisitedRallyFlagId = null;
    }
}
