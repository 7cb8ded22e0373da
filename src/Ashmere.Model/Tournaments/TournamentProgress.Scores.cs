namespace Ashmere.Model;

using Ashmere.Model.Content;

public sealed partial class TournamentProgress
{
    public bool IsExpectingLeaderboardResponse => LastLeaderboardRequestTime != 0;

    /// <param name="interval">Milliseconds between two requests.</param>
    public bool CanSendLeaderboardRequest(long interval, long time) =>
        Path.DivisionIndex >= 0 && Path.DivisionRoundIndex >= 0 && time - LastLeaderboardRequestTime >= interval;

    public bool IsConsumableLeaderboardResponse(TournamentProgressPath path) =>
        IsExpectingLeaderboardResponse && path == Path;

    /// <summary>The first score in a round also puts the player into one of its groups.</summary>
    /// <param name="total">That of the attempt in progress.</param>
    internal TournamentScoreSubmissionResult SubmitScore(
        int divisionIndex,
        int roundIndex,
        TournamentDivisionRound round,
        int stage,
        bool isLastStage,
        int score,
        Guid playerId,
        long time,
        out int total)
    {
        total = 0;
        if (time < round.TimeRange.Start)
            throw new AccessViolationException("Attempted to submit scores to a round that hasn't yet started.");
        if (divisionIndex != Math.Max(0, Path.DivisionIndex))
            throw new AccessViolationException("Attempted to submit scores to a division the player is not in.");
        var isFirst = Path.Meaning != TournamentProgressPathMeaning.PlayerIsInARound;
        if (!isFirst && roundIndex != Path.DivisionRoundIndex)
            throw new AccessViolationException("Attempted to submit scores to a round the player is not in.");
        if (time >= round.TimeRange.End)
            return TournamentScoreSubmissionResult.NotSubmittedDueToRoundEnd;
        if (isFirst)
            Path = new TournamentProgressPath(
                divisionIndex, roundIndex, TournamentExtensions.GenerateTournamentGroupIndex(playerId, time, round.GroupCount));
        if (time >= round.ScoreFreezeTimeRange.Start)
            return TournamentScoreSubmissionResult.NotSubmittedDueToRoundScoreFreezeTime;

        var isHighscore = SubmitScore(stage, isLastStage, score, out total);
        return isFirst ? TournamentScoreSubmissionResult.SubmittedFirstScore
            : isHighscore ? TournamentScoreSubmissionResult.SubmittedHighscore
            : TournamentScoreSubmissionResult.NotSubmittedDueToNotBeingHighscore;
    }

    /// <summary>Moves the player on from a round that has ended, up to the next division for the best.</summary>
    /// <param name="playerRank">From 0; below 0 for none.</param>
    internal bool ConsumeRequiredLeaderboard(
        TournamentDivision division,
        bool isLastRound,
        int promotionsPerGroup,
        int playerRank,
        List<Gacha> gachas,
        out string gachaName,
        out int gachaLevel)
    {
        var isPromoted = playerRank >= 0 && playerRank < promotionsPerGroup;
        gachaName = isPromoted ? division.PromotionGachaName
            : isLastRound ? division.FinalGachaName
            : division.ConsolationGachaName;
        var rank = playerRank < 0 ? -1 : isPromoted ? playerRank + 1 : playerRank - promotionsPerGroup + 1;
        gachaLevel = TournamentExtensions.GetTournamentGachaLevel(gachas, gachaName, isLastRound, rank);
        Path = new TournamentProgressPath(isPromoted ? Path.DivisionIndex + 1 : Path.DivisionIndex, -1, -1);
        return isPromoted;
    }

    private bool SubmitScore(int stage, bool isLastStage, int score, out int total)
    {
        Scores.Add(stage, score); // Fails for a stage that has its score.
        total = TotalScore;
        var isHighscore = Highscore >= 0 && total > Highscore;
        if (isHighscore)
            Highscore = total;
        if (isLastStage)
            Scores.Clear();
        return isHighscore;
    }
}
