namespace Ashmere.Model;

// A clock that is ahead ends rounds which still run. They go on when it is right again, and are paid once.
public sealed partial class TournamentModel
{
    /// <summary>Ends the round that the player is in. An attempt in progress ends with it, but not the right to make it.</summary>
    internal void EndRound(int tournamentIndex, bool isPaid)
    {
        var data = Data[tournamentIndex];
        if (data.Progress is not { Path.Meaning: TournamentProgressPathMeaning.PlayerIsInARound } progress)
            return;
        data.Progress = new TournamentProgress(progress.Path);
        progress.Scores.Clear();
        progress.LastLeaderboardRequestTime = 0;
        progress.IsPaid |= isPaid;
        EndedRounds.Put(
            GetName(tournamentIndex, progress.Path.DivisionIndex, progress.Path.DivisionRoundIndex),
            new TournamentData { CanAttempt = data.CanAttempt, AttemptIndex = data.AttemptIndex + 1, Progress = progress });
    }

    /// <summary>Takes the player back into rounds that haven't ended after all.</summary>
    internal void ResumeRounds(TournamentLookup tournamentLookup, long time)
    {
        foreach (var index in tournamentLookup.GetOngoingTournamentIndices(time))
            foreach (var (division, calendar) in tournamentLookup.Tournaments[index].Divisions.Index())
            {
                if (EndedRounds.Take(GetName(index, division, calendar.GetOngoingRoundIndex(time))) is not { } round)
                    continue;
                var data = GetOrCreateData(index);
                EndRound(index, isPaid: false);
                (data.CanAttempt, data.AttemptIndex, data.Progress) = (round.CanAttempt, round.AttemptIndex, round.Progress);
                data.HasReceivedFinalReward = false;
            }
    }

    private static string GetName(int tournament, int division, int round) => $"{tournament} {division} {round}";
}
