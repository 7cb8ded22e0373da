namespace Ashmere.Model;

using Ashmere.Model.Content;
using Vexo.Sdk;

// The result of a round is asked for until it arrives, and counts once.
public sealed partial class TournamentModel
{
    public bool RequiresLeaderboards(TournamentLookup tournamentLookup, long intervalBetweenRequests, long time)
    {
        // Asked in every frame, so without a closure.
        foreach (var (index, data) in Data)
            if (RequiresLeaderboard(tournamentLookup, index, data, intervalBetweenRequests, time))
                return true;
        return false;
    }

    public bool RequiresLeaderboard(
        TournamentLookup tournamentLookup, int tournamentIndex, long intervalBetweenRequests, long time) =>
        Data.TryGetValue(tournamentIndex, out var data)
        && RequiresLeaderboard(tournamentLookup, tournamentIndex, data, intervalBetweenRequests, time);

    /// <summary>Returns how many results were asked for.</summary>
    public int RequireLeaderboards(
        TournamentLookup tournamentLookup,
        long intervalBetweenRequests,
        ILeaderboardService leaderboardService,
        Guid playerId,
        long time)
    {
        var count = 0;
        foreach (var (index, data) in Data)
        {
            if (!RequiresLeaderboard(tournamentLookup, index, data, intervalBetweenRequests, time))
                continue;
            var path = data.Progress!.Path;
            var leaderboard = new TournamentLeaderboardPath(
                index, path.DivisionIndex, path.DivisionRoundIndex, path.DivisionRoundGroupIndex);
            leaderboardService.GetPosition(index, leaderboard.ToString(), playerId.ToString());
            data.Progress.LastLeaderboardRequestTime = time;
            count++;
        }
        return count;
    }

    /// <summary>
    /// Everybody may see the top division. Of the others the player sees the group that he is in, and the one in which he
    /// finished a division.
    /// </summary>
    public bool CanRequestLeaderboard(
        TournamentLookup tournamentLookup, TournamentLeaderboardPath tournamentLeaderboardPath, long time)
    {
        var (tournamentIndex, division, roundIndex, group) = (
            tournamentLeaderboardPath.TournamentIndex, tournamentLeaderboardPath.TournamentDivisionIndex,
            tournamentLeaderboardPath.TournamentDivisionRoundIndex, tournamentLeaderboardPath.TournamentDivisionRoundGroupIndex);
        if (!tournamentLeaderboardPath.IsComplete
            || !tournamentLookup.TryGet(tournamentIndex, out var tournament)
            || !tournamentLookup.TryGet(tournamentIndex, division, roundIndex, out var round)
            || time >= tournament.ArchivalTimeRange.End
            || round.GetState(time) == TournamentDivisionRoundState.ComingUp
            || !round.CanParticipateIn)
            return false;
        if (division == tournament.Divisions.Length - 1)
            return true;

        var own = Data.GetValueOrDefault(tournamentIndex)?.Progress?.Path is { } path
            && path.DivisionIndex == division && path.DivisionRoundIndex == roundIndex && path.DivisionRoundGroupIndex == group;
        return own
            || (roundIndex == tournament.Divisions[division].Rounds.Length - 1
                && ArchivedData.TryGetValue(tournamentIndex, out var archived)
                && archived.DivisionIndex == division && archived.DivisionRoundGroupIndex == group);
    }

    public bool IsRequiredLeaderboard(TournamentLookup tournamentLookup, string leaderboardId) =>
        TournamentParser.TryParseLeaderboardId(leaderboardId, out var path)
        && tournamentLookup.Contains(path.TournamentIndex, path.TournamentDivisionIndex, path.TournamentDivisionRoundIndex)
        && Data.GetValueOrDefault(path.TournamentIndex)?.Progress is { } progress
        && progress.IsConsumableLeaderboardResponse(new TournamentProgressPath(
            path.TournamentDivisionIndex, path.TournamentDivisionRoundIndex, path.TournamentDivisionRoundGroupIndex));

    /// <summary>Ends a round for the player and tells the reward. Returns whether the player was promoted.</summary>
    public bool ConsumeRequiredLeaderboard(
        TournamentLookup tournamentLookup,
        TournamentLeaderboardRank response,
        List<Gacha> gachas,
        out string gachaName,
        out int gachaLevel,
        out long intendedGivenTime)
    {
        if (!IsRequiredLeaderboard(tournamentLookup, response.Id))
            throw new AccessViolationException("Invalid leaderboard response.");
        var path = TournamentParser.ParseLeaderboardId(response.Id);
        tournamentLookup.TryGet(path.TournamentIndex, path.TournamentDivisionIndex, out var division);
        var round = division!.Rounds[path.TournamentDivisionRoundIndex];
        var isLastRound = path.TournamentDivisionRoundIndex == division.Rounds.Length - 1;
        var data = Data[path.TournamentIndex];
        var wasPaid = data.Progress!.IsPaid;
        EndRound(path.TournamentIndex, isPaid: true);
        data.AttemptIndex = 0;
        var isPromoted = data.Progress!.ConsumeRequiredLeaderboard(
            division, isLastRound, round.PromotionsPerGroup, response.Rank, gachas, out gachaName, out gachaLevel);
        var isFinal = isLastRound && !isPromoted;
        // Without a result he has only had what the last ones get, from a clock that was ahead. A better one still comes.
        var isBetter = !ArchivedData.ContainsKey(path.TournamentIndex)
            && gachaLevel < TournamentExtensions.GetTournamentGachaLevel(gachas, gachaName, true, -1);
        if (wasPaid || (isFinal && data.HasReceivedFinalReward && !isBetter))
            gachaName = "";
        intendedGivenTime = round.TimeRange.End;
        data.HasReceivedFinalReward |= isFinal;
        if (isFinal)
            ArchivedData[path.TournamentIndex] = new TournamentArchivedProgressPath
            {
                DivisionIndex = path.TournamentDivisionIndex,
                DivisionRoundGroupIndex = path.TournamentDivisionRoundGroupIndex,
            };
        return isPromoted;
    }

    /// <summary>Whether the division ended while the player waited for its next round.</summary>
    public bool HasPendingDivisionEndReward(TournamentLookup tournamentLookup, int tournamentIndex, long time) =>
        tournamentLookup.TryGet(tournamentIndex, out var tournament)
        && time < tournament.RewardReclaimTimeRange.End
        && Data.TryGetValue(tournamentIndex, out var data)
        && data.Progress?.Path is { Meaning: TournamentProgressPathMeaning.PlayerIsInADivisionButNotARound } path
        && tournamentLookup.TryGet(tournamentIndex, path.DivisionIndex, out var division)
        && time >= division.TimeRange.End
        && !data.HasReceivedFinalReward;

    public IEnumerable<int> GetPendingDivisionEndRewards(TournamentLookup tournamentLookup, long time) =>
        Data.Keys.Where(index => HasPendingDivisionEndReward(tournamentLookup, index, time));

    private static bool RequiresLeaderboard(
        TournamentLookup tournamentLookup, int tournamentIndex, TournamentData data, long interval, long time) =>
        data.Progress is { } progress
        && progress.CanSendLeaderboardRequest(interval, time)
        && tournamentLookup.TryGet(
            tournamentIndex, progress.Path.DivisionIndex, progress.Path.DivisionRoundIndex, out var round)
        && round.GetState(time) == TournamentDivisionRoundState.Over;
}
