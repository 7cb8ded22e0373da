namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>A weapon as it shoots in one fight.</summary>
public sealed class WeaponModel : IdentifiableModel
{
    public int ClipAmmo;
    public int ClipSize;
    public ItemRarity Rarity;
    public int Level;
    public FixedPoint KnockBackForce;
    public FixedPoint AggroAmount;
    public FixedPoint ReloadTime;
    public FixedPoint RateOfFire;
    public int BulletsPerShot;
    public FixedPoint BulletSpread;

    public void Init(Weapon definition, ItemRarity rarity, int level)
    {
        Id = definition.Id;
        Rarity = rarity;
        Level = level;
        ClipSize = definition.ClipSize;
        ClipAmmo = ClipSize;
        KnockBackForce = definition.KnockBackForce;
        AggroAmount = definition.AggroAmount;
        ReloadTime = definition.ReloadTime;
        RateOfFire = definition.RateOfFire;
        BulletsPerShot = definition.BulletsPerShot;
        BulletSpread = definition.BulletSpread;
    }

    /// <summary>A copy that no model reference points to.</summary>
    public static WeaponModel DeepCopy(WeaponModel model)
    {
        var copy = (WeaponModel)model.MemberwiseClone();
        copy.RefId = 0;
        return copy;
    }
}
