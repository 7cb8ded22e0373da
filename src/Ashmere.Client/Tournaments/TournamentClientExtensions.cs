namespace Ashmere.Client.Services;

using Korvane.Sdk.Math;
using Korvane.Sdk.UX.Globalization;

/// <summary>Where the player stands in the tournaments.</summary>
public static class TournamentClientExtensions
{
    private static readonly Tournament s_noTournament = new();
    private static readonly TournamentDivision s_noDivision = new();
    private static readonly TournamentDivisionRound s_noRound = new();

    /// <summary>The round that the player is in or will enter. Parts that nobody knows yet are −1.</summary>
    public static TournamentLeaderboardPath GetTournamentLeaderboardPath(this PlayerModel player, TournamentLookup lookup, long time)
    {
        foreach ((var index, var data) in player.Tournament.Data)
        {
            var meaning = data.Progress?.Path.Meaning;
            if (meaning == TournamentProgressPathMeaning.PlayerIsInARound
                || (meaning == TournamentProgressPathMeaning.PlayerIsInADivisionButNotARound
                    && lookup.TryGet(index, out var tournament) && tournament.GetState(time) != TournamentState.Over))
                return player.GetTournamentLeaderboardPath(lookup, index, time);
        }

        var next = lookup.GetOngoingTournamentIndices(time).FirstOrDefault(-1);
        return player.GetTournamentLeaderboardPath(lookup, next >= 0 ? next : lookup.GetUpcomingTournamentIndices(time, long.MaxValue).FirstOrDefault(-1), time);
    }

    /// <summary>The same within one tournament.</summary>
    public static TournamentLeaderboardPath GetTournamentLeaderboardPath(this PlayerModel player, TournamentLookup lookup, int tournamentIndex, long time)
    {
        if (!lookup.TryGet(tournamentIndex, out var tournament))
            return TournamentLeaderboardPath.Invalid;
        var path = player.Tournament.Data.GetValueOrDefault(tournamentIndex)?.Progress?.Path ?? new TournamentProgressPath(-1, -1, -1);
        (var division, var round, var group) = path.Meaning == TournamentProgressPathMeaning.PlayerIsInARound
            ? (path.DivisionIndex, path.DivisionRoundIndex, path.DivisionRoundGroupIndex)
            : (tournament.GetState(time) == TournamentState.Over ? -1 : Math.Max(0, path.DivisionIndex), -1, -1);
        if (!lookup.TryGet(tournamentIndex, division, out var found))
            return new TournamentLeaderboardPath(tournamentIndex, -1, -1, -1);
        if (round < 0)
            round = found.GetOngoingRoundIndex(time) is >= 0 and var ongoing ? ongoing : found.GetUpcomingRoundIndex(time);
        return lookup.Contains(tournamentIndex, division, round)
            ? new TournamentLeaderboardPath(tournamentIndex, division, round, group)
            : new TournamentLeaderboardPath(tournamentIndex, division, -1, -1);
    }

    /// <summary>Empty ones stand for what the path leaves open.</summary>
    public static void GetExistingOrEmpty(
        this TournamentLookup lookup, TournamentLeaderboardPath path, out Tournament tournament, out TournamentDivision division, out TournamentDivisionRound round)
    {
        (tournament, division, round) = (s_noTournament, s_noDivision, s_noRound);
        if (path.TournamentIndex < 0)
            return;
        tournament = lookup.Tournaments[path.TournamentIndex];
        if (path.TournamentDivisionIndex < 0)
            return;
        division = tournament.Divisions[path.TournamentDivisionIndex];
        if (path.TournamentDivisionRoundIndex >= 0)
            round = division.Rounds[path.TournamentDivisionRoundIndex];
    }

    /// <summary>How far the player came in the tournament before that one.</summary>
    public static TournamentLeaderboardPath GetPreviousArchivedContextOrInvalid(this PlayerModel player, TournamentLookup lookup, int tournamentIndex)
    {
        List<int> known = [.. lookup.Tournaments.Keys];
        int place = known.IndexOf(tournamentIndex), previous = place >= 1 ? known[place - 1] : player.Tournament.ArchivedData.Keys.LastOrDefault(-1);
        if (previous < 0)
            return TournamentLeaderboardPath.Invalid;
        var divisions = lookup.Tournaments[previous].Divisions;
        if (!player.Tournament.ArchivedData.TryGetValue(previous, out var archived) || archived.DivisionIndex < 0 || archived.DivisionIndex >= divisions.Length)
            return new TournamentLeaderboardPath(previous, -1, -1, -1);
        var last = divisions[archived.DivisionIndex].Rounds.Length - 1;
        return new TournamentLeaderboardPath(previous, archived.DivisionIndex, last, last < 0 ? -1 : archived.DivisionRoundGroupIndex);
    }

    /// <summary>Where a result leads to.</summary>
    public static TournamentLeaderboardPath GetNextTournamentContext(this TournamentLookup lookup, TournamentLeaderboardPath path, bool playerWasPromoted)
    {
        (var tournament, var division, var round) = (path.TournamentIndex, path.TournamentDivisionIndex, path.TournamentDivisionRoundIndex);
        if (tournament < 0 || division < 0)
            return TournamentLeaderboardPath.Invalid;
        if (playerWasPromoted)
            return lookup.Contains(tournament, division + 1) ? new TournamentLeaderboardPath(tournament, division + 1, -1, -1) : TournamentLeaderboardPath.Invalid;
        return lookup.Contains(tournament, division, round + 1) ? new TournamentLeaderboardPath(tournament, division, round + 1, -1) : TournamentLeaderboardPath.Invalid;
    }

    public static TournamentLeaderboardPath GetUpperLeaderboardPathClamped(this TournamentLookup lookup, int tournamentIndex, int divisionIndex, long time) =>
        divisionIndex >= 0 && lookup.TryGet(tournamentIndex, divisionIndex + 1, out var upper)
            ? new TournamentLeaderboardPath(tournamentIndex, divisionIndex + 1, GetRoundClamped(upper, time), -1)
            : TournamentLeaderboardPath.Invalid;

    public static TournamentLeaderboardPath GetTopLeaderboardPathClamped(this TournamentLookup lookup, int tournamentIndex, long time) =>
        lookup.TryGet(tournamentIndex, out var tournament)
            ? new TournamentLeaderboardPath(tournamentIndex, tournament.Divisions.Length - 1, GetRoundClamped(tournament.Divisions[^1], time), 0)
            : TournamentLeaderboardPath.Invalid;

    public static bool HasAnyOngoingOrComingUpTournaments(this TournamentLookup lookup, long time) =>
        lookup.GetOngoingTournamentIndices(time).Any() || lookup.GetUpcomingTournamentIndices(time, long.MaxValue).Any();

    public static int GetTournamentAttemptIndex(this PlayerModel player, TournamentLookup lookup, int tournamentIndex) =>
        !lookup.Contains(tournamentIndex) ? -1 : player.Tournament.Data.GetValueOrDefault(tournamentIndex)?.AttemptIndex ?? 0;

    public static int GetTournamentAttemptStageScore(this PlayerModel player, TournamentLookup lookup, int tournamentIndex, int stage) =>
        GetProgress(player, lookup, tournamentIndex)?.Scores.GetValueOrDefault(stage) ?? 0;

    public static int GetTournamentRoundHighScore(this PlayerModel player, TournamentLookup lookup, int tournamentIndex) =>
        GetProgress(player, lookup, tournamentIndex)?.Highscore ?? 0;

    /// <param name="missionTier">From 1.</param>
    public static bool TryGetTournamentMissionStageSpawnLimits(
        string missionId, int missionTier, TournamentLookup lookup, out TournamentCombatConfig_Stage? stageConfiguration)
    {
        stageConfiguration = null;
        if (!TournamentParser.TryParseMissionId(missionId, out var tournament, out var division, out var roundIndex, out _)
            || !lookup.TryGet(tournament, division, roundIndex, out var round))
            return false;
        stageConfiguration = Ged.Instance.Get<TournamentCombatConfig>(round.CombatConfigId).Stage[missionTier - 1];
        return true;
    }

    /// <summary>Whether the player gets a ticket now.</summary>
    public static bool HasPendingTicketRegeneration(this PlayerModel player, TournamentLookup lookup, long time)
    {
        foreach (var index in lookup.GetOngoingTournamentIndices(time))
        {
            var tournament = lookup.Tournaments[index];
            if (!tournament.RequiresTickets)
                continue;
            if (!player.Tournament.Data.TryGetValue(index, out var data))
                return true;
            long interval = tournament.TicketRegenerationInterval, last = data.TicketRegenerationTime == 0 ? tournament.TimeRange.Start - interval : data.TicketRegenerationTime;
            if (interval > 0 && time - last >= interval)
                return true;
        }

        return false;
    }

    public static long GetNextTournamentTicketRegenerationTime(this PlayerModel player, TournamentLookup lookup, int tournamentIndex) =>
        !lookup.TryGet(tournamentIndex, out var tournament) ? 0
        : player.Tournament.Data.GetValueOrDefault(tournamentIndex)?.TicketRegenerationTime is > 0 and var last ? last + tournament.TicketRegenerationInterval
        : tournament.TimeRange.Start;

    public static List<(string Hook, FixedPoint Multiplier)>? GetAllHooksDefinitions(this TournamentLookup lookup, TournamentLeaderboardPath path) =>
        lookup.TryGet(path.TournamentIndex, path.TournamentDivisionIndex, path.TournamentDivisionRoundIndex, out var round) && round.IsValid
            ? round.GetHooksInLists(null)
            : null;

    public static string GetTournamentEnvironmentCSVConfiguration(this TournamentLookup lookup, int tournamentIndex) =>
        lookup.TryGet(tournamentIndex, out var tournament) ? tournament.EnvironmentId : "";

    public static string GetTournamentEnvironmentBackgroundId(this TournamentLookup lookup, int tournamentIndex) =>
        lookup.TryGet(tournamentIndex, out var tournament) ? tournament.LocationBackgroundId : "";

    /// <summary>Names the round, whatever the group.</summary>
    public static string ToPreferenceString(this TournamentLeaderboardPath path) =>
        $"{path.TournamentIndex}_{path.TournamentDivisionIndex}_{path.TournamentDivisionRoundIndex}";

    /// <summary>Tells that the player has no ticket, and where there are some.</summary>
    public static void TransitionToTicketShopSection(this Ged ged, int tournamentIndex)
    {
        var currency = ged.TournamentLookup.GetTournamentTicketId(tournamentIndex);
        string tab = ged.GetConfig<string>("Tournament.Ticket.Shop.Tab"), section = ged.GetConfig<string>("Tournament.Ticket.Shop.Section");
        ShopUtil.OpenOutOfCurrencyPopup(currency, true, ShopUtil.GetOutOfText(currency), () =>
            PopupManager.Instance.Get<ShopPopup>(shop => shop.SetShopSectionToAutoScroll(tab, section)));
    }

    public static string GetLocalizedGachaName(string gachaName) => Localization.Instance.GetUnformattedText(gachaName + ".Name");

    private static TournamentProgress? GetProgress(PlayerModel player, TournamentLookup lookup, int tournamentIndex) =>
        lookup.Contains(tournamentIndex) ? player.Tournament.Data.GetValueOrDefault(tournamentIndex)?.Progress : null;

    private static int GetRoundClamped(TournamentDivision division, long time) => division.GetState(time, useParticipableTimeRange: false) switch
    {
        TournamentDivisionState.ComingUp => 0,
        TournamentDivisionState.Over => division.Rounds.Length - 1,
        _ => division.GetOngoingRoundIndex(time),
    };
}
