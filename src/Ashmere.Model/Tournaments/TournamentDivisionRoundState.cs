namespace Ashmere.Model;

public enum TournamentDivisionRoundState : byte
{
    ComingUp = 0,
    Ongoing = 1,

    /// <summary>No attempt may start any more.</summary>
    PlayFreeze = 2,

    /// <summary>No score counts any more.</summary>
    ScoreFreeze = 3,

    Over = 4,
}
