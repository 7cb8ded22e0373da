namespace Ashmere.Model;

using System.Globalization;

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
        PutAside(GetName(tournamentIndex, progress.Path.DivisionIndex, progress.Path.DivisionRoundIndex), data, progress);
    }

    /// <summary>Takes the player out of a tournament whose time is over, also if he waits for a round.</summary>
    internal void EndProgress(int tournamentIndex)
    {
        var data = Data[tournamentIndex];
        if (data.Progress is { Path.Meaning: TournamentProgressPathMeaning.PlayerIsInADivisionButNotARound } place)
            PutAside(GetPlaceName(tournamentIndex), data, place);
        EndRound(tournamentIndex, isPaid: false);
        data.Progress = null;
    }

    /// <summary>Takes the player back into rounds that haven't ended after all, or whose result he still has to get.</summary>
    internal void ResumeRounds(TournamentLookup tournamentLookup, long time)
    {
        // First his place between two rounds: it knows whether he has had the final reward.
        foreach (var (index, tournament) in tournamentLookup.Tournaments)
            if (tournament.RewardReclaimTimeRange.Contains(time)
                && EndedRounds.Things.TryGetValue(GetPlaceName(index), out var place)
                && (tournament.GetState(time) == TournamentState.Ongoing || !place.HasReceivedFinalReward))
                ResumeRound(index, GetPlaceName(index));
        TakeBackEarlyRewards(time);
        foreach (var index in tournamentLookup.GetOngoingTournamentIndices(time))
            foreach (var (division, calendar) in tournamentLookup.Tournaments[index].Divisions.Index())
                ResumeRound(index, GetName(index, division, calendar.GetOngoingRoundIndex(time)));
        // The last one says where the player is.
        foreach (var (name, round) in EndedRounds.Things.Reverse().ToList())
            if (int.Parse(name.Split(' ')[0], CultureInfo.InvariantCulture) is var index && IsResultMissing(tournamentLookup, index, round.Progress!, time))
                ResumeRound(index, name);
    }

    /// <summary>
    /// Whether a round ended while the clock was wrong and was never paid, or a clock that was ahead ended the whole tournament,
    /// so that nobody knows any more where the round has led.
    /// </summary>
    private bool IsResultMissing(TournamentLookup tournamentLookup, int index, TournamentProgress ended, long time) =>
        tournamentLookup.TryGet(index, ended.Path.DivisionIndex, ended.Path.DivisionRoundIndex, out var round)
        && round.GetState(time) == TournamentDivisionRoundState.Over
        && tournamentLookup.Tournaments[index] is var tournament
        && Data.GetValueOrDefault(index)?.Progress is var progress
        && (ended.IsPaid
            ? progress == null && tournament.GetState(time) == TournamentState.Ongoing
            : progress is not { IsPaid: false, Path.Meaning: TournamentProgressPathMeaning.PlayerIsInARound } && time < tournament.RewardReclaimTimeRange.End);

    /// <summary>The final reward of a division that still runs comes again at its end, unless the player has opened it.</summary>
    private void TakeBackEarlyRewards(long time)
    {
        foreach (var reward in PendingRewards.ToArray())
            if (time < reward.Gacha!.IntendedGivenTime
                && TournamentParser.TryParseLeaderboardIdWithOptionalGroup(reward.LeaderboardId, out var path)
                && path.TournamentDivisionRoundGroupIndex < 0
                && Data.TryGetValue(path.TournamentIndex, out var data))
            {
                PendingRewards.Remove(reward);
                data.HasReceivedFinalReward = false;
            }
    }

    private void PutAside(string name, TournamentData data, TournamentProgress progress) => EndedRounds.Put(name, new TournamentData
    {
        CanAttempt = data.CanAttempt,
        AttemptIndex = data.AttemptIndex + 1,
        Progress = progress,
        HasReceivedFinalReward = data.HasReceivedFinalReward,
    });

    private void ResumeRound(int tournamentIndex, string name)
    {
        if (EndedRounds.Take(name) is not { } round)
            return;
        var data = GetOrCreateData(tournamentIndex);
        EndRound(tournamentIndex, isPaid: false);
        (data.CanAttempt, data.AttemptIndex, data.Progress) = (round.CanAttempt, round.AttemptIndex, round.Progress);
        data.HasReceivedFinalReward |= round.HasReceivedFinalReward;
    }

    private static string GetName(int tournament, int division, int round) => $"{tournament} {division} {round}";

    private static string GetPlaceName(int tournament) => GetName(tournament, -1, -1);
}
