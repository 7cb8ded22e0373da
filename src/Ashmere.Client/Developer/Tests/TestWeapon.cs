/*
 * Pairs item ids with ItemType.Weapon, so that a test names a weapon by a typed constant and can't
 * pass it where a TestThrowable is asked for.
 */
namespace Ashmere.Test;

public sealed class TestWeapon(string id) : TestItem(id, ItemType.Weapon)
{
    public static readonly TestWeapon AssaultCommon01 = new(ItemId.AssaultCommon01);
    public static readonly TestWeapon PistolCommon01 = new(ItemId.PistolCommon01);
    public static readonly TestWeapon RifleCommon01 = new(ItemId.RifleCommon01);
    public static readonly TestWeapon ShotgunCommon01 = new(ItemId.ShotgunCommon01);
    public static readonly TestWeapon SMGCommon01 = new(ItemId.SMGCommon01);
}
