/*
 * Gives each weapon class a sprite under the name of its enum value. Create walks the whole enum,
 * so a new class is included without a change here.
 */
namespace Ashmere.Content;

public static class ClassSprites
{
    public static ClassSpriteDefinitions Create() => new()
    {
        Sprites = [.. Enum.GetValues<WeaponClass>().Select(kind => new ClassSprite(kind.ToString(), IconOf(kind)))],
    };

    /// <summary>
    /// A class without an arm of its own, such as Throwable, gets the grenade.
    /// </summary>
    public static VectorIcon IconOf(WeaponClass kind) => kind switch
    {
        WeaponClass.Pistol => Icons.Pistol,
        WeaponClass.Shotgun => Icons.Shotgun,
        WeaponClass.Rifle => Icons.Rifle,
        WeaponClass.SMG => Icons.Smg,
        WeaponClass.Assault => Icons.Assault,
        WeaponClass.Bow => Icons.Bow,
        WeaponClass.Melee => Icons.Melee,
        WeaponClass.LMG => Icons.Lmg,
        _ => Icons.Grenade,
    };
}
