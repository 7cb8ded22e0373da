/*
 * Tells whether a companion holds its place, falls back or advances.
 */
namespace Ashmere.Combat;

public enum CompanionMovementState
{
    Stay = 0,
    Retreating = 1,
    Advancing = 2,
}
