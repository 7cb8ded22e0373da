/*
 * Tells apart the kinds of things in a fight, None being the default.
 */
namespace Ashmere.Model.Combat;

public enum CombatEntityType : byte
{
    None = 0,
    Rotling = 1,
    Hero = 2,
    Rescuee = 3,
    Cover = 4,
    Prop = 5,
    Scene = 6,
}
