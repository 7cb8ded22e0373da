namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Takes away what has run out.</summary>
public sealed class GeneralExpirationCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public GeneralExpirationFlags Flags;

    public GeneralExpirationCommand() { }

    public GeneralExpirationCommand(PlayerModel player, GeneralExpirationFlags flags)
    {
        Player = new ModelRef<PlayerModel>(player);
        Flags = flags;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        var log = context.VexoContext.LoggingService;
        if (Flags.HasFlag(GeneralExpirationFlags.Clock))
        {
            ClockCorrection.Apply(player, ged, context.Time);
            MissionCleanupCommand.CleanupExpiredMissions(context.Time, context, Player);
            ExpiredItemCleanupCommand.ExecuteCleanup(context, Player);
            player.BootstrapTournament(ged, context.Time, context.PublicId, log, context.ModelService);
        }
        if (Flags.HasFlag(GeneralExpirationFlags.Item))
            if (FeatureUnlock.IsEnabled(player, ged, GameFeature.ItemExpiration))
            {
                // Some commands spend items without a look at what is about to expire.
                player.PerformItemExpirationCleanup();
                player.ApplyItemExpirations(context.Time);
            }
            else
                log.Error(() => "Item expiration is disabled.");
        if (Flags.HasFlag(GeneralExpirationFlags.GuildReward))
            if (FeatureUnlock.IsEnabled(player, ged, GameFeature.GuildReward))
                context.PublishCommand(player.InboxId, new GeneralExpirationSharedCommand(context.Time));
            else
                log.Error(() => "Guild rewards are disabled.");
    }
}
