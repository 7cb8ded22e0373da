/*
 * The stages of a tournament, numbered in the order of time.
 */
namespace Ashmere.Model;

public enum TournamentState : byte
{
    ComingUp = 0,
    Ongoing = 1,
    Over = 2,
}
