namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Vexo.Sdk;

// The levels of a final reward are bands of ranks: each reaches from its own number to the next level's.
public static partial class TournamentExtensions
{
    /// <param name="playerRank">From 1; others get what the last ones get.</param>
    public static int GetTournamentGachaLevel(List<Gacha> gachas, string gachaName, bool wasLastRound, int playerRank)
    {
        if (!wasLastRound)
            return 1;
        var bands = GetGachaLevels(gachas, gachaName);
        if (bands.Length == 0)
            return 0;
        var band = Array.FindIndex(bands, band => band.Contains(playerRank));
        return bands[band < 0 ? ^1 : band].Start;
    }

    public static IntRange[] GetGachaLevels(List<Gacha> gachas, string gachaName) =>
        [.. GetGachaLevelDatas(gachas, gachaName).Select(data => data.Level)];

    public static TournamentGachaLevelData[] GetGachaLevelDatas(List<Gacha> gachas, string gachaName)
    {
        var rows = gachas.Where(row => row.Name == gachaName).DistinctBy(row => row.Level).OrderBy(row => row.Level).ToArray();
        return
        [
            .. rows.Select((row, i) => new TournamentGachaLevelData
            {
                Level = IntRange.FromTo(row.Level, i + 1 < rows.Length ? rows[i + 1].Level : int.MaxValue),
                Gacha = row,
            }),
        ];
    }

    public static int GenerateTournamentGachaSeed(Guid playerId, TournamentLeaderboardPath tournamentPath, string gachaName) =>
        GetStableHash(playerId)
        ^ tournamentPath.TournamentIndex
        ^ tournamentPath.TournamentDivisionIndex
        ^ tournamentPath.TournamentDivisionRoundIndex
        ^ tournamentPath.TournamentDivisionRoundGroupIndex
        ^ gachaName.GetFnv1aHashCode();

    public static void EnqueueDivisionFinalRewards(
        this PlayerModel player, Ged ged, long time, Guid publicId, ILoggingService loggingService)
    {
        foreach (var index in player.Tournament.GetPendingDivisionEndRewards(ged.TournamentLookup, time))
            player.EnqueueDivisionFinalReward(ged, index, time, publicId, loggingService);
    }

    public static void EnqueueDivisionFinalReward(
        this PlayerModel player, Ged ged, int tournamentIndex, long time, Guid publicId, ILoggingService loggingService)
    {
        var data = player.Tournament.Data[tournamentIndex];
        var divisionIndex = data.Progress!.Path.DivisionIndex;
        ged.TournamentLookup.TryGet(tournamentIndex, divisionIndex, out var division);
        var path = new TournamentLeaderboardPath(tournamentIndex, divisionIndex, division!.Rounds.Length - 1, -1);
        var level = GetTournamentGachaLevel(ged.Gacha ?? [], division.FinalGachaName, true, -1);
        player.EnqueueTournamentReward(
            ged, path, -1, false, division.FinalGachaName, level, time, division.TimeRange.End, publicId, loggingService);
        data.HasReceivedFinalReward = true;
    }

    /// <summary>Rewards that hold nothing are left out.</summary>
    internal static void EnqueueTournamentReward(
        this PlayerModel player,
        Ged ged,
        TournamentLeaderboardPath path,
        int rank,
        bool isPromoted,
        string gachaName,
        int gachaLevel,
        long time,
        long intendedGivenTime,
        Guid publicId,
        ILoggingService loggingService)
    {
        if (string.IsNullOrEmpty(gachaName) || gachaLevel <= 0)
            return;
        var seed = GenerateTournamentGachaSeed(publicId, path, gachaName);
        var reward = new GachaGenerator(
            ged, gachaName, gachaLevel, player, seed, time, GachaSource.Tournament, 1, 1, 1, 1, loggingService, intendedGivenTime)
            .GetGacha();
        if (!reward.IsEmpty())
            player.Tournament.PendingRewards.Add(new TournamentReward
            {
                LeaderboardId = path.ToString(),
                PlayerRank = rank,
                PlayerWasPromoted = isPromoted,
                Gacha = reward,
            });
    }
}
