namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Asks how the player did in rounds that are over.</summary>
public sealed class TournamentLeaderboardRequireCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public TournamentLeaderboardRequireCommand() { }

    public TournamentLeaderboardRequireCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var ged = context.GetGed();
        var interval = ged.GetConfig<long>(TournamentConstants.LeaderboardRequestRoundEndInterval);
        if (!FeatureUnlock.IsEnabled(Player.Ref, ged, GameFeature.Tournament)
            || Player.Ref.Tournament.RequireLeaderboards(
                ged.TournamentLookup, interval, context.VexoContext.LeaderboardService, context.PublicId, context.Time) == 0)
            throw new AccessViolationException();
    }
}
