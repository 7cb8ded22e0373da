namespace Ashmere.Model;

using Vexo.Sdk;

public sealed partial class TournamentModel
{
    /// <summary>Tells the tournament, the division, the round and what became of the score.</summary>
    public event Action<int, int, int, TournamentScoreSubmissionResult>? ScoreSubmitted;

    /// <param name="missionTier">The stage of the attempt.</param>
    /// <param name="missionIsCompleted">Whether it was the last one.</param>
    /// <param name="playerInventory">Not needed.</param>
    public TournamentScoreSubmissionResult SubmitScore(
        TournamentLookup tournamentLookup,
        int tournamentIndex,
        int divisionIndex,
        int roundIndex,
        int missionTier,
        bool missionIsCompleted,
        int missionTierScore,
        Guid playerId,
        List<ItemModel> playerInventory,
        ILeaderboardService leaderboardService,
        long time)
    {
        if (!tournamentLookup.TryGet(tournamentIndex, divisionIndex, roundIndex, out var round))
            throw new AccessViolationException("Attempted to submit scores to a non existing tournament, division or round.");
        var data = GetOrCreateData(tournamentIndex);
        var progress = data.Progress ?? new TournamentProgress();
        var result = progress.SubmitScore(
            divisionIndex, roundIndex, round, missionTier, missionIsCompleted, missionTierScore, playerId, time, out var total);
        if (missionIsCompleted)
            data.AttemptIndex++;
        if (result != TournamentScoreSubmissionResult.NotSubmittedDueToRoundEnd)
            data.Progress = progress;

        var leaderboardId = new TournamentLeaderboardPath(
            tournamentIndex, divisionIndex, roundIndex, progress.Path.DivisionRoundGroupIndex).ToString();
        if (result == TournamentScoreSubmissionResult.SubmittedFirstScore)
            leaderboardService.Replace(leaderboardId, playerId.ToString(), total);
        else if (result == TournamentScoreSubmissionResult.SubmittedHighscore)
            leaderboardService.ReplaceWhenGreater(leaderboardId, playerId.ToString(), total);
        ScoreSubmitted?.Invoke(tournamentIndex, divisionIndex, roundIndex, result);
        return result;
    }

    public bool IsCheckingTournamentDivisionRoundResults(int tournamentIndex) =>
        Data.GetValueOrDefault(tournamentIndex)?.Progress?.IsExpectingLeaderboardResponse == true;

    public IEnumerable<int> GetProgressedTournamentIndices() =>
        Data.Where(data => data.Value.Progress != null).Select(data => data.Key);
}
