/*
 * Offers the heroes that scripts can name as shared objects, each a TestItem of type Hero built
 * from a constant in ItemId.
 */
namespace Ashmere.Test;

public sealed class TestHero(string id) : TestItem(id, ItemType.Hero)
{
    /// <summary>
    /// Lets a script fill a hero parameter without giving or equipping one, since TestItemHelper
    /// skips this id.
    /// </summary>
    public static readonly TestHero None = new(ItemId.None);
    public static readonly TestHero HeroCommon01 = new(ItemId.HeroCommon01);
    /// <summary>
    /// The field is named after the constant and not after the id: searches in the inventory look
    /// for "HeroPiet".
    /// </summary>
    public static readonly TestHero HeroCommon02 = new(ItemId.HeroCommon02);
    public static readonly TestHero HeroCommon03 = new(ItemId.HeroCommon03);
    public static readonly TestHero HeroCommon05 = new(ItemId.HeroCommon05);
    public static readonly TestHero HeroCommon06 = new(ItemId.HeroCommon06);
    public static readonly TestHero HeroCommon09 = new(ItemId.HeroCommon09);
    public static readonly TestHero HeroCommon10 = new(ItemId.HeroCommon10);
    public static readonly TestHero HeroTolvar = new(ItemId.HeroTolvar);
    public static readonly TestHero HeroSereth = new(ItemId.HeroSereth);
    public static readonly TestHero HeroVossel = new(ItemId.HeroVossel);
}
