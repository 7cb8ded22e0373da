namespace Ashmere.Test;

/// <summary>A common card of each kind, and the heroes of the story.</summary>
public static class ItemId
{
    /// <summary>Stands for no item: whoever gives or equips skips it.</summary>
    public const string None = "None";

    public const string AssaultCommon01 = "Burr";
    public const string PistolCommon01 = "Lantern9";
    public const string RifleCommon01 = "Heron";
    public const string ShotgunCommon01 = "Gatepost";
    public const string SMGCommon01 = "Nettle";
    public const string GrenadeCommon01 = "BogApple";
    public const string HeroCommon01 = "HeroCommon01";
    public const string HeroCommon02 = "HeroPiet";
    public const string HeroCommon03 = "HeroCalder";
    public const string HeroCommon05 = "HeroLune";
    public const string HeroCommon06 = "HeroJoachim";
    public const string HeroCommon09 = "HeroAmadi";
    public const string HeroCommon10 = "HeroOona";
    public const string HeroTolvar = "HeroTolvar";
    public const string HeroSereth = "HeroSereth";
    public const string HeroVossel = "HeroVossel";
}
