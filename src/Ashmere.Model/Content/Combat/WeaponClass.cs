/*
 * Names nine kinds of weapon, each with an explicit number.
 */
namespace Ashmere.Model.Content;

public enum WeaponClass
{
    Pistol = 0,
    Shotgun = 1,
    Rifle = 2,
    SMG = 3,
    Assault = 4,
    Throwable = 5,
    Melee = 6,
    Bow = 7,
    LMG = 8,
}
