namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>
/// One first-person weapon. Its Id is the id of the weapon's item; the combat rules fetch the row by that id.
/// </summary>
public sealed class Weapon : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public Item Item { get; set; } = null!;

    public WeaponClass WeaponClass { get; set; }

    /// <summary>The ammunition cost shown with the weapon in the item screens; 0 or less shows none.</summary>
    public int AmmoCost { get; set; }

    public int ClipSize { get; set; }

    /// <summary>Seconds a reload takes.</summary>
    public FixedPoint ReloadTime { get; set; }

    /// <summary>Seconds between shots.</summary>
    public FixedPoint RateOfFire { get; set; }

    /// <summary>How the trigger fires.</summary>
    public FireMode FireMode { get; set; }

    /// <summary>Bullets fired by one shot.</summary>
    public int BulletsPerShot { get; set; }

    /// <summary>
    /// How many targets behind the first a bullet passes through; a shot can hit BulletsPerShot times
    /// (BulletPenetrationAmount + 1) targets.
    /// </summary>
    public int BulletPenetrationAmount { get; set; }

    /// <summary>
    /// The share of damage lost per target passed through: a hit behind d targets deals the damage times (1 − this
    /// value) d times over.
    /// </summary>
    public FixedPoint BulletPenetrationDamageMultiplier { get; set; }

    /// <summary>The knock-back of a hit.</summary>
    public FixedPoint KnockBackForce { get; set; }

    /// <summary>The spread of the bullets of one shot.</summary>
    public FixedPoint BulletSpread { get; set; }

    /// <summary>The recoil one shot adds.</summary>
    public FixedPoint Recoil { get; set; }

    /// <summary>The largest recoil radius.</summary>
    public FixedPoint RecoilMax { get; set; }

    /// <summary>Shots per burst in Burst mode.</summary>
    public int BurstSize { get; set; }

    /// <summary>The zoom while aiming through the scope.</summary>
    public FixedPoint ScopeZoomLevel { get; set; }

    /// <summary>Multiplies the weapon's damage from the power curve.</summary>
    public FixedPoint BulletDamageMultiplier { get; set; }

    /// <summary>Multiplies the damage of a fully charged shot.</summary>
    public FixedPoint ChargedDamageMultiplier { get; set; }

    /// <summary>Seconds before charging starts to count.</summary>
    public FixedPoint WeaponChargeDelay { get; set; }

    /// <summary>Seconds to a full charge.</summary>
    public FixedPoint WeaponChargeTime { get; set; }

    /// <summary>The aggro a shot draws from rotlings.</summary>
    public FixedPoint AggroAmount { get; set; }

    /// <summary>Handed to the combat view of each rotling a shot hits.</summary>
    public FixedPoint RotlingMoveSpeedMultiplier { get; set; }

    /// <summary>The random variation of the damage.</summary>
    public FixedPoint DamageVariation { get; set; }

    /// <summary>Multiplies damage dealt to covers.</summary>
    public FixedPoint CoverDamageMultiplier { get; set; }

    /// <summary>Damage multipliers against particular rotling types.</summary>
    public List<Weapon_RotlingModifier> RotlingModifier { get; set; } = null!;

    /// <summary>The weapon's talents in unlock order.</summary>
    public List<Weapon_Talents> Talents { get; set; } = null!;
}
