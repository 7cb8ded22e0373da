namespace Ashmere.Model;

using System.Diagnostics.CodeAnalysis;
using Ashmere.Model.Content;

/// <summary>
/// Every tournament that the game data defines, by its index, which is its number less 1.
/// A tournament whose divisions or rounds aren't numbered without gaps is left out.
/// </summary>
public sealed class TournamentLookup
{
    /// <param name="gachas">Not needed; rewards are found by their names.</param>
    public TournamentLookup(
        List<TournamentConfig>? tournamentConfigs,
        List<TournamentDivisionConfig>? divisionConfigs,
        List<TournamentDivisionRoundConfig>? roundConfigs,
        List<Gacha>? gachas)
    {
        var tournaments = new SortedDictionary<int, (TournamentConfig Row, Divisions Divisions)>();
        foreach (var row in tournamentConfigs ?? [])
            if (TournamentParser.TryParseConfigId(row.Id, out var number))
                tournaments.TryAdd(number, (row, []));
        foreach (var row in divisionConfigs ?? [])
            if (TournamentParser.TryParseConfigId(row.Id, out var number, out var division)
                && tournaments.TryGetValue(number, out var tournament))
                tournament.Divisions.TryAdd(division, (row, []));
        foreach (var row in roundConfigs ?? [])
            if (TournamentParser.TryParseConfigId(row.Id, out var number, out var division, out var round)
                && tournaments.TryGetValue(number, out var tournament)
                && tournament.Divisions.TryGetValue(division, out var parent))
                parent.Rounds.TryAdd(round, row);

        foreach (var (number, (row, divisions)) in tournaments)
            if (number > 0
                && IsWithoutGaps(divisions)
                && divisions.Values.All(division => IsWithoutGaps(division.Rounds)))
                Tournaments.Add(number - 1, new Tournament(row, divisions.Values));
    }

    /// <summary>Ascending by index.</summary>
    public SortedDictionary<int, Tournament> Tournaments { get; } = [];

    public bool Contains(int tournamentIndex) => TryGet(tournamentIndex, out _);

    public bool Contains(int tournamentIndex, int divisionIndex) => TryGet(tournamentIndex, divisionIndex, out _);

    public bool Contains(int tournamentIndex, int divisionIndex, int roundIndex) =>
        TryGet(tournamentIndex, divisionIndex, roundIndex, out _);

    public bool TryGet(int tournamentIndex, [NotNullWhen(true)] out Tournament? tournament) =>
        Tournaments.TryGetValue(tournamentIndex, out tournament);

    public bool TryGet(int tournamentIndex, int divisionIndex, [NotNullWhen(true)] out TournamentDivision? division)
    {
        division = TryGet(tournamentIndex, out var tournament) && (uint)divisionIndex < tournament.Divisions.Length
            ? tournament.Divisions[divisionIndex] : null;
        return division != null;
    }

    public bool TryGet(
        int tournamentIndex, int divisionIndex, int roundIndex, [NotNullWhen(true)] out TournamentDivisionRound? round)
    {
        round = TryGet(tournamentIndex, divisionIndex, out var division) && (uint)roundIndex < division.Rounds.Length
            ? division.Rounds[roundIndex] : null;
        return round != null;
    }

    public IEnumerable<int> GetOngoingTournamentIndices(long time) =>
        Tournaments.Where(tournament => tournament.Value.TimeRange.Contains(time)).Select(tournament => tournament.Key);

    /// <summary>The tournaments that start later, but sooner than after that many milliseconds.</summary>
    public IEnumerable<int> GetUpcomingTournamentIndices(long time, long totalDurationThreshold) =>
        Tournaments
            .Where(tournament =>
                time < tournament.Value.TimeRange.Start
                && tournament.Value.TimeRange.Start - time < totalDurationThreshold)
            .Select(tournament => tournament.Key);

    private static bool IsWithoutGaps<T>(SortedDictionary<int, T> rows) =>
        rows.Count > 0 && rows.Keys.First() == 1 && rows.Keys.Last() == rows.Count;

    private sealed class Divisions
        : SortedDictionary<int, (TournamentDivisionConfig Row, SortedDictionary<int, TournamentDivisionRoundConfig> Rounds)>;
}
