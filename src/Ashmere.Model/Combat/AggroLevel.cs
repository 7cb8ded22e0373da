/*
 * Orders alertness by rising number, so that levels can be compared.
 */
namespace Ashmere.Model.Combat;

public enum AggroLevel
{
    Calm = 0,
    Suspicious = 1,
    Attack = 2,
}
