/*
 * Turns the configuration rows of a tournament into one object with its divisions, and answers
 * questions about its time span and its tickets. The constructor builds the divisions first,
 * because the end of the tournament is derived from them. State and reward period are computed
 * from the stored range on each request, so nothing needs updating as time passes.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>A tournament as the game data defines it. One made without arguments stands in for a missing one.</summary>
public sealed class Tournament
{
    private readonly long _rewardReclaimWindow;

    /// <summary>
    /// Leaves no divisions and empty ids, so RequiresTickets is false.
    /// </summary>
    public Tournament() { }

    /// <summary>
    /// Needs at least one division, since Max has no end to return for an empty list. Rounds reach
    /// their division in ascending key order because the dictionary is sorted.
    /// </summary>
    internal Tournament(
        TournamentConfig row,
        IReadOnlyCollection<(TournamentDivisionConfig Row, SortedDictionary<int, TournamentDivisionRoundConfig> Rounds)>
            divisions)
    {
        // Every division gets the tournament's start time, and the last one is marked: with three
        // divisions, that at index 2.
        Divisions =
        [
            .. divisions.Select((division, i) => new TournamentDivision(
                division.Row, row.StartTime, division.Rounds.Values, i == divisions.Count - 1)),
        ];
        // Lasts until the latest division ends: ends of 300 and 500 give 500.
        TimeRange = new TimeRange(row.StartTime, Divisions.Max(division => division.TimeRange.End));
        Coordinates = new GeoCoordinates((double)row.Longitude, (double)row.Latitude);
        // Null and blank ids become the empty text that RequiresTickets compares with.
        TicketItemId = string.IsNullOrWhiteSpace(row.TicketItemId) ? "" : row.TicketItemId;
        // Raises 0 and negative intervals to 1.
        TicketRegenerationInterval = Math.Max(1, row.TicketRegenerationInterval);
        EmblemId = row.EmblemId;
        LocalizationId = row.LocalizationId;
        EnvironmentId = row.EnvironmentId;
        LocationBackgroundId = row.LocationBackgroundId;
        TeaserId = row.TeaserId;
        // A negative window becomes 0, so the reward period can't end before the tournament does.
        _rewardReclaimWindow = Math.Max(0, row.RewardReclaimWindow);
    }

    public TimeRange TimeRange { get; }

    public GeoCoordinates Coordinates { get; }

    /// <summary>Empty for a tournament that needs no tickets.</summary>
    public string TicketItemId { get; } = "";

    public long TicketRegenerationInterval { get; }

    public string EmblemId { get; } = "";

    public string LocalizationId { get; } = "";

    public string EnvironmentId { get; } = "";

    public string LocationBackgroundId { get; } = "";

    public string TeaserId { get; } = "";

    /// <summary>The lowest first.</summary>
    public TournamentDivision[] Divisions { get; } = [];

    public bool RequiresTickets => TicketItemId != "";

    /// <summary>While rewards can still be claimed.</summary>
    public TimeRange RewardReclaimTimeRange => new(TimeRange.Start, TimeRange.End + _rewardReclaimWindow);

    /// <summary>
    /// Equal to the reward period, so a change to that moves this too.
    /// </summary>
    public TimeRange ArchivalTimeRange => RewardReclaimTimeRange;

    /// <summary>
    /// The start belongs to the tournament and the end does not: with a range of 100 to 200, 99 is
    /// coming up, 100 and 199 are ongoing, and 200 is over.
    /// </summary>
    public TournamentState GetState(long time) =>
        time < TimeRange.Start ? TournamentState.ComingUp
        : time < TimeRange.End ? TournamentState.Ongoing
        : TournamentState.Over;
}
