/*
 * Tells what a talent belongs to; SilentShot resets its counter by it.
 */
namespace Ashmere.Model;

public enum TalentType
{
    None = 0,
    Hero = 1,
    Weapon = 2,
    Perk = 3,
}
