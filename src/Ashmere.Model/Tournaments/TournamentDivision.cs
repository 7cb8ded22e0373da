namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>A league of a tournament. Its rounds follow one another.</summary>
public sealed class TournamentDivision
{
    public TournamentDivision() { }

    internal TournamentDivision(
        TournamentDivisionConfig row,
        long tournamentStart,
        IReadOnlyCollection<TournamentDivisionRoundConfig> rounds,
        bool isLast)
    {
        var start = tournamentStart + Math.Max(0, row.StartDelay);
        var end = start;
        Rounds = new TournamentDivisionRound[rounds.Count];
        foreach (var (i, round) in rounds.Index())
        {
            Rounds[i] = new TournamentDivisionRound(round, end, isLast, i == rounds.Count - 1);
            end = Rounds[i].TimeRange.End;
        }
        TimeRange = new TimeRange(start, end);
        PromotionGachaName = row.PromotionGachaName;
        ConsolationGachaName = row.ConsolationGachaName;
        FinalGachaName = row.FinalGachaName;
        EmblemId = row.EmblemId;
        LocalizationId = row.LocalizationId;
    }

    public TimeRange TimeRange { get; }

    public string PromotionGachaName { get; } = "";

    public string ConsolationGachaName { get; } = "";

    public string FinalGachaName { get; } = "";

    public string EmblemId { get; } = "";

    public string LocalizationId { get; } = "";

    public TournamentDivisionRound[] Rounds { get; } = [];

    /// <summary>From the first to the last round that has time to play.</summary>
    public TimeRange ParticipableTimeRange => new(
        Array.Find(Rounds, round => round.CanParticipateIn)?.TimeRange.Start ?? 0,
        Array.FindLast(Rounds, round => round.CanParticipateIn)?.TimeRange.End ?? 0);

    public TournamentDivisionState GetState(long time, bool useParticipableTimeRange)
    {
        var range = useParticipableTimeRange ? ParticipableTimeRange : TimeRange;
        return time < range.Start ? TournamentDivisionState.ComingUp
            : time < range.End ? TournamentDivisionState.Ongoing
            : TournamentDivisionState.Over;
    }

    /// <summary>-1 outside the division and between its rounds.</summary>
    public int GetOngoingRoundIndex(long time)
    {
        for (var i = 0; i < Rounds.Length; i++)
            if (Rounds[i].TimeRange.Contains(time))
                return i;
        return -1;
    }

    /// <summary>The first round that hasn't begun, or -1.</summary>
    public int GetUpcomingRoundIndex(long time)
    {
        for (var i = 0; i < Rounds.Length; i++)
            if (time < Rounds[i].TimeRange.Start)
                return i;
        return -1;
    }
}
