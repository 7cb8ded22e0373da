namespace Ashmere.Model;

public enum TournamentDivisionState : byte
{
    ComingUp = 0,
    Ongoing = 1,
    Over = 2,
}
