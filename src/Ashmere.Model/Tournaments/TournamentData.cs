namespace Ashmere.Model;

public sealed class TournamentData
{
    /// <summary>Whether a ticket for the coming attempt was spent.</summary>
    public bool CanAttempt;

    /// <summary>Counts the attempts of the current round.</summary>
    public int AttemptIndex;

    public TournamentProgress? Progress;

    /// <summary>0 until the clock of the tickets is started.</summary>
    public long TicketRegenerationTime;

    public TournamentLoadout? Loadout;
    public bool HasReceivedFinalReward;
}
