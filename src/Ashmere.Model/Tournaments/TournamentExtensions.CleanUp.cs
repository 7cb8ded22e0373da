namespace Ashmere.Model;

using System.Buffers.Binary;
using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

public static partial class TournamentExtensions
{
    /// <summary>Called at each start of the game: hands out the rewards of tournaments that ended, then forgets them.</summary>
    public static void BootstrapTournament(
        this PlayerModel player, Ged ged, long time, Guid publicId, ILoggingService loggingService, IModelManager modelManager)
    {
        player.Tournament ??= new TournamentModel();
        player.Tournament.Data ??= [];
        player.Tournament.ArchivedData ??= [];
        player.Tournament.ResumeRounds(ged.TournamentLookup, time);
        if (FeatureUnlock.IsEnabled(player, ged, GameFeature.Tournament)
            && FeatureUnlock.IsEnabled(player, ged, GameFeature.TournamentDivisionEndReward))
            player.EnqueueDivisionFinalRewards(ged, time, publicId, loggingService);
        player.PerformTournamentCleanUp(ged.TournamentLookup, time, modelManager);
    }

    public static void PerformTournamentCleanUp(
        this PlayerModel player, TournamentLookup tournamentLookup, long time, IModelManager modelManager)
    {
        player.PurgeInvalidTournamentData(tournamentLookup, time);
        player.PurgeInvalidTournamentArchivedData(tournamentLookup, time);
        player.PurgeInvalidVisitedTournamentMissions(tournamentLookup, time, modelManager);
    }

    public static void PurgeInvalidTournamentData(this PlayerModel player, TournamentLookup tournamentLookup, long time)
    {
        foreach (var (index, data) in player.Tournament.Data.ToArray())
        {
            if (data.Progress is { } progress && !IsCurrent(tournamentLookup, index, progress.Path, time))
                player.Tournament.EndProgress(index);
            if (data.Loadout is { IsValid: false })
                data.Loadout = null;
            // One that is yet to come stays: the clock may be behind.
            if (!tournamentLookup.TryGet(index, out var tournament)
                || (tournament.GetState(time) == TournamentState.Over && data.Progress == null))
                player.Tournament.Data.Remove(index);
        }
    }

    public static void PurgeInvalidTournamentArchivedData(
        this PlayerModel player, TournamentLookup tournamentLookup, long time)
    {
        foreach (var (index, path) in player.Tournament.ArchivedData.ToArray())
            if (!path.IsValid
                || !tournamentLookup.Contains(index, path.DivisionIndex)
                || time >= tournamentLookup.Tournaments[index].ArchivalTimeRange.End)
                player.Tournament.ArchivedData.Remove(index);
    }

    /// <summary>Client and backend draw the same group, from 0 on.</summary>
    public static int GenerateTournamentGroupIndex(Guid playerId, long time, int groupCount)
    {
        var group = (GetStableHash(playerId) ^ (int)time ^ (int)(time >> 32)) % groupCount;
        return group < 0 ? group + groupCount : group;
    }

    private static bool IsCurrent(TournamentLookup tournamentLookup, int tournamentIndex, TournamentProgressPath path, long time) =>
        path.IsValid
        && tournamentLookup.TryGet(tournamentIndex, out var tournament)
        && (path.Meaning == TournamentProgressPathMeaning.PlayerIsInARound
            ? tournamentLookup.Contains(tournamentIndex, path.DivisionIndex, path.DivisionRoundIndex)
                && time < tournament.RewardReclaimTimeRange.End
            : tournamentLookup.Contains(tournamentIndex, path.DivisionIndex) && time < tournament.TimeRange.End);

    /// <summary>The platform's own hash may change with its version.</summary>
    private static int GetStableHash(Guid id)
    {
        Span<byte> bytes = stackalloc byte[16];
        id.TryWriteBytes(bytes);
        return BinaryPrimitives.ReadInt32LittleEndian(bytes)
            ^ ((BinaryPrimitives.ReadUInt16LittleEndian(bytes[4..]) << 16) | BinaryPrimitives.ReadUInt16LittleEndian(bytes[6..]))
            ^ ((bytes[10] << 24) | bytes[15]);
    }
}
