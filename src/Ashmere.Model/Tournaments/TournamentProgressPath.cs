/*
 * Places a player in a tournament by three indices, and reads from their signs whether they fit
 * together and how far the player has got.
 */
namespace Ashmere.Model;

/// <summary>A player's place in a tournament; -1 for none.</summary>
public record struct TournamentProgressPath
{
    public int DivisionIndex;
    public int DivisionRoundIndex;
    public int DivisionRoundGroupIndex;

    public TournamentProgressPath(int divisionIndex, int divisionRoundIndex, int divisionRoundGroupIndex)
    {
        DivisionIndex = divisionIndex;
        DivisionRoundIndex = divisionRoundIndex;
        DivisionRoundGroupIndex = divisionRoundGroupIndex;
    }

    /// <summary>
    /// Round and group must be both set or both negative: (2, -1, -1) is valid, (2, 1, -1) isn't.
    /// </summary>
    public readonly bool IsValid =>
        DivisionIndex >= 0 && (DivisionRoundIndex < 0) == (DivisionRoundGroupIndex < 0);

    /// <summary>
    /// The group isn't looked at, so even the invalid (2, 1, -1) counts as being in a round.
    /// </summary>
    public readonly TournamentProgressPathMeaning Meaning =>
        DivisionIndex < 0 ? TournamentProgressPathMeaning.PlayerIsNotInADivision
        : DivisionRoundIndex < 0 ? TournamentProgressPathMeaning.PlayerIsInADivisionButNotARound
        : TournamentProgressPathMeaning.PlayerIsInARound;

    public override readonly string ToString() =>
        $"Div:{DivisionIndex} Round:{DivisionRoundIndex} Group:{DivisionRoundGroupIndex}";
}
