namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Rewards the player for divisions that ended between two rounds.</summary>
public sealed class TournamentEnqueueDivisionEndRewardCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public TournamentEnqueueDivisionEndRewardCommand() { }

    public TournamentEnqueueDivisionEndRewardCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!FeatureUnlock.IsEnabled(player, ged, GameFeature.Tournament)
            || !FeatureUnlock.IsEnabled(player, ged, GameFeature.TournamentDivisionEndReward)
            || !player.Tournament.GetPendingDivisionEndRewards(ged.TournamentLookup, context.Time).Any())
            throw new AccessViolationException();
        player.EnqueueDivisionFinalRewards(ged, context.Time, context.PublicId, context.VexoContext.LoggingService);
    }
}
