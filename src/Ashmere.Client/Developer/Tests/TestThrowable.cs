/*
 * Pairs item ids with ItemType.Grenade, so that tests name throwables by typed constants.
 */
namespace Ashmere.Test;

public sealed class TestThrowable(string id) : TestItem(id, ItemType.Grenade)
{
    public static readonly TestThrowable None = new(ItemId.None);
    public static readonly TestThrowable GrenadeCommon01 = new(ItemId.GrenadeCommon01);
}
