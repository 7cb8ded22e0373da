namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

// An attempt is one mission of several stages, kept among the player's visited missions.
public static partial class TournamentExtensions
{
    public static string GenerateMissionId(TournamentLeaderboardPath tournamentPath, int attemptIndex) =>
        $"{tournamentPath.TournamentIndex}_{tournamentPath.TournamentDivisionIndex}"
        + $"_{tournamentPath.TournamentDivisionRoundIndex}_{attemptIndex}";

    /// <summary>The stage reached; 0 before the first.</summary>
    public static int GetTournamentMissionAttemptTier(this PlayerModel player, string attemptMissionId) =>
        player.VisitedMissions.GetValueOrDefault($"{TournamentConstants.TournamentRegionId}/{attemptMissionId}")?.Tier ?? 0;

    /// <summary>The attempt that the player would play now; -1 three times for none.</summary>
    public static (int Division, int Round, int Attempt) GetCurrentMissionIndices(
        this PlayerModel player, TournamentLookup tournamentLookup, int tournamentIndex, long time)
    {
        var data = player.Tournament.Data.GetValueOrDefault(tournamentIndex);
        var (division, round, attempt) = data?.Progress is { } progress
            ? (progress.Path.DivisionIndex, progress.Path.DivisionRoundIndex, data.AttemptIndex)
            : (0, -1, 0);
        if (round == -1 && tournamentLookup.TryGet(tournamentIndex, division, out var ongoing))
            round = ongoing.GetOngoingRoundIndex(time);
        return tournamentLookup.Contains(tournamentIndex, division, round) ? (division, round, attempt) : (-1, -1, -1);
    }

    /// <summary>The keys of the visited missions by attempt, for each round.</summary>
    public static SortedDictionary<(int Tournament, int Division, int Round), SortedDictionary<int, string>>
        FindVisitedTournamentMissions(this PlayerModel player)
    {
        var rounds = new SortedDictionary<(int, int, int), SortedDictionary<int, string>>();
        foreach (var key in player.VisitedMissions.Keys)
        {
            if (!TournamentParser.TryParseVisitedMissionId(key, out var tournament, out var division, out var round, out var attempt))
                continue;
            if (!rounds.TryGetValue((tournament, division, round), out var attempts))
                rounds.Add((tournament, division, round), attempts = []);
            attempts[attempt] = key;
        }
        return rounds;
    }

    /// <summary>Leaves of each tournament only the attempt that can go on.</summary>
    public static void PurgeInvalidVisitedTournamentMissions(
        this PlayerModel player, TournamentLookup tournamentLookup, long time, IModelManager modelManager)
    {
        foreach (var ((tournament, division, round), attempts) in player.FindVisitedTournamentMissions())
        {
            var current = player.GetCurrentMissionIndices(tournamentLookup, tournament, time);
            foreach (var (attempt, key) in attempts)
            {
                var mission = player.VisitedMissions[key];
                if ((division, round, attempt) == current)
                {
                    if (mission.Tier < mission.TierCount)
                        continue;
                    player.EndAttempt(tournamentLookup, tournament);
                }
                player.RemoveVisitedMission(modelManager, key);
            }
        }
    }

    private static void EndAttempt(this PlayerModel player, TournamentLookup tournamentLookup, int tournamentIndex)
    {
        if (!player.Tournament.Data.TryGetValue(tournamentIndex, out var data))
            return;
        player.ConsumeTournamentAttemptItem(tournamentLookup, tournamentIndex, false);
        data.Progress?.Scores.Clear();
        data.AttemptIndex++;
    }
}
