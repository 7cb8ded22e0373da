/*
 * Execute passes each reported rank to EndRound, which settles the round, queues its rewards and
 * keeps a result under the leaderboard id. TryGetResult reads these results afterwards. The
 * clean-up runs once, after all responses. A locked feature, or null or empty Responses, throws
 * before anything changes.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Ends rounds for the player by the places that the backend reported.</summary>
public sealed class TournamentReportLeaderboardRankCommand : ModelCommand
{
    /// <summary>
    /// Filled by Execute alone, so it's empty on a command that hasn't run.
    /// </summary>
    private readonly OrderedDictionary<string, TournamentLeaderboardRankResult> _results = [];

    public ModelRef<PlayerModel> Player = null!;
    public TournamentLeaderboardRank[] Responses = null!;

    public TournamentReportLeaderboardRankCommand() { }

    public TournamentReportLeaderboardRankCommand(PlayerModel player, TournamentLeaderboardRank[] responses)
    {
        Player = new ModelRef<PlayerModel>(player);
        Responses = responses;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!FeatureUnlock.IsEnabled(player, ged, GameFeature.Tournament) || Responses is not { Length: > 0 })
            throw new AccessViolationException();
        // Results of an earlier execution of the same command must not mix with the new ones.
        _results.Clear();
        foreach (var response in Responses)
            EndRound(context, player, ged, response);
        player.PerformTournamentCleanUp(ged.TournamentLookup, context.Time, context.ModelService);
    }

    /// <summary>Only on the copy that was executed.</summary>
    public bool TryGetResult(string leaderboardId, out TournamentLeaderboardRankResult result) =>
        _results.TryGetValue(leaderboardId, out result);

    private void EndRound(ModelCommandContext context, PlayerModel player, Ged ged, TournamentLeaderboardRank response)
    {
        var (time, log) = (context.Time, context.VexoContext.LoggingService);
        var path = TournamentParser.ParseLeaderboardId(response.Id);
        var index = path.TournamentIndex;
        // Read before the calls below work on the player's tournament, so the result tells the
        // score as it stood; 0 without data or progress.
        var highscore = player.Tournament.Data.GetValueOrDefault(index)?.Progress?.Highscore ?? 0;
        // Decides the promotion and also gives the gacha and time that the reward below needs, so
        // it must come first.
        var isPromoted = player.Tournament.ConsumeRequiredLeaderboard(
            ged.TournamentLookup, response, ged.Gacha ?? [], out var gachaName, out var gachaLevel, out var givenTime);
        player.ConsumeTournamentAttemptItem(ged.TournamentLookup, index, false);
        // Queued whether or not the player was promoted; isPromoted goes along with it.
        player.EnqueueTournamentReward(
            ged, path, response.Rank, isPromoted, gachaName, gachaLevel, time, givenTime, context.PublicId, log);
        // Asked only after the round is consumed and its reward queued, so the division's reward
        // comes behind the round's.
        if (FeatureUnlock.IsEnabled(player, ged, GameFeature.TournamentDivisionEndReward)
            && player.Tournament.HasPendingDivisionEndReward(ged.TournamentLookup, index, time))
            player.EnqueueDivisionFinalReward(ged, index, time, context.PublicId, log);
        // A second response with the same id replaces the first result instead of throwing.
        _results[response.Id] = new TournamentLeaderboardRankResult
        {
            IsPromoted = isPromoted,
            HighScore = highscore,
            GroupIndex = path.TournamentDivisionRoundGroupIndex,
        };
    }
}
