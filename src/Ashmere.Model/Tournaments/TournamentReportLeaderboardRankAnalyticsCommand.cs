/*
 * Execute first makes sure that the tournament feature is enabled for the player, and throws
 * otherwise. It then parses the leaderboard id into tournament, division and round, and looks up
 * how many players that round promotes. Two analytics records follow: the player's path, and the
 * outcome with score, rank and promotion as the command's fields give them.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Records how the player did in a round. Changes nothing.</summary>
public sealed class TournamentReportLeaderboardRankAnalyticsCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    /// <summary>
    /// Names the tournament, division and round; the group that is recorded comes from GroupIndex,
    /// not from here.
    /// </summary>
    public string LeaderboardId = null!;

    /// <summary>From 0; below 0 without one.</summary>
    public int Rank;

    public bool WasPromoted;
    public int HighScore;
    public int GroupIndex;

    public TournamentReportLeaderboardRankAnalyticsCommand() { }

    public TournamentReportLeaderboardRankAnalyticsCommand(
        PlayerModel player, string leaderboardId, int groupIndex, int rank, bool wasPromoted, int highScore)
    {
        Player = new ModelRef<PlayerModel>(player);
        LeaderboardId = leaderboardId;
        GroupIndex = groupIndex;
        Rank = rank;
        WasPromoted = wasPromoted;
        HighScore = highScore;
    }

    public override void Execute(ModelCommandContext context)
    {
        var ged = context.GetGed();
        if (!FeatureUnlock.IsEnabled(Player.Ref, ged, GameFeature.Tournament))
            throw new AccessViolationException();

        var path = TournamentParser.ParseLeaderboardId(LeaderboardId);
        // A round that the lookup doesn't find counts as 0 promotions, and both records are still
        // made.
        var promotions = ged.TournamentLookup.TryGet(
            path.TournamentIndex, path.TournamentDivisionIndex, path.TournamentDivisionRoundIndex, out var round) ? round.PromotionsPerGroup : 0;
        TournamentAnalytics.RecordTournamentPath(
            context.AnalyticsManager, path.TournamentIndex, path.TournamentDivisionIndex, path.TournamentDivisionRoundIndex, Player.Ref, GroupIndex);
        TournamentAnalytics.RecordTournamentRoundPromotion(context.AnalyticsManager, HighScore, Rank, WasPromoted, promotions);
    }
}
