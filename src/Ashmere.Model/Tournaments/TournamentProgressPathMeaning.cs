/*
 * The answers of TournamentProgressPath.Meaning, chosen by the signs of division and round.
 */
namespace Ashmere.Model;

public enum TournamentProgressPathMeaning : byte
{
    PlayerIsNotInADivision = 0,
    PlayerIsInADivisionButNotARound = 1,
    PlayerIsInARound = 2,
}
