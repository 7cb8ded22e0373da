namespace Ashmere.Client.Services;

/// <summary>Something happens in a tournament.</summary>
/// <param name="Type">What it is.</param>
/// <param name="Time">When, in Unix milliseconds.</param>
public readonly record struct TournamentEvent(TournamentEventType Type, long Time) : IComparable<TournamentEvent>
{
    public int CompareTo(TournamentEvent other) => (Time, Type).CompareTo((other.Time, other.Type));

    public override string ToString() => $"Type: {Type} Time: {DateTimeOffset.FromUnixTimeMilliseconds(Time).LocalDateTime}";
}

/// <summary>Of those at the same time, the first comes first.</summary>
public enum TournamentEventType : byte
{
    /// <summary>The player looks at another round.</summary>
    ContextReset = 0,
    TournamentStarted = 1,
    TicketAmountsHaveChanged = 2,
    TournamentDivisionStarted = 3,
    TournamentDivisionRoundStarted = 4,
    LoadoutHasChanged = 5,
    TournamentDivisionRoundPlayFreezeStarted = 6,
    TournamentDivisionRoundScoreFreezeStarted = 7,
    TournamentDivisionRoundEnded = 8,
    Promotion = 9,
    Consolation = 10,
    RewardClaimed = 11,
    TournamentDivisionEnded = 12,
    TournamentEnded = 13,
}
