/*
 * Outcomes of handing in a score: 0 to 2 mean not submitted, 3 and 4 submitted.
 */
namespace Ashmere.Model;

public enum TournamentScoreSubmissionResult : byte
{
    NotSubmittedDueToRoundEnd = 0,
    NotSubmittedDueToRoundScoreFreezeTime = 1,
    NotSubmittedDueToNotBeingHighscore = 2,
    SubmittedFirstScore = 3,
    SubmittedHighscore = 4,
}
