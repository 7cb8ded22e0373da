namespace Ashmere.Model;

/// <summary>Where a player finished a tournament.</summary>
public record struct TournamentArchivedProgressPath
{
    public int DivisionIndex;
    public int DivisionRoundGroupIndex;

    public readonly bool IsValid => DivisionIndex >= 0 && DivisionRoundGroupIndex >= 0;
}
