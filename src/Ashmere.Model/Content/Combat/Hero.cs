namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>
/// One hero, as a companion of the player or as a human enemy. Its Id is the id of the hero's item; the combat rules
/// fetch the row by that id.
/// </summary>
public sealed class Hero : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The class of the hero's weapon.</summary>
    public WeaponClass WeaponClass { get; set; }

    /// <summary>Multiplies the hero's health from the power curve.</summary>
    public FixedPoint HealthMultiplier { get; set; }

    /// <summary>Seconds between the hero's attacks.</summary>
    public FixedPoint AttackRate { get; set; }

    /// <summary>Multiplies the hero's damage from the power curve.</summary>
    public FixedPoint DamageMultiplier { get; set; }

    /// <summary>The health multiplier used when heroes fight heroes.</summary>
    public FixedPoint HumanHealthMultiplier { get; set; }

    /// <summary>The damage multiplier used when heroes fight heroes.</summary>
    public FixedPoint HumanDamageMultiplier { get; set; }

    /// <summary>The chance that the hero's attack is a head shot.</summary>
    public FixedPoint HeadShotChance { get; set; }

    /// <summary>Carried for tools; no rule reads them.</summary>
    public int BulletPenetrationAmount { get; set; }
    public FixedPoint BulletPenetrationDamageMultiplier { get; set; }

    /// <summary>The knock-back of the hero's hits.</summary>
    public FixedPoint KnockBackForce { get; set; }

    /// <summary>Seconds until the hero's charge attack is available.</summary>
    public FixedPoint TimeToFullCharge { get; set; }

    /// <summary>Seconds the charge lasts once triggered.</summary>
    public FixedPoint ChargeDuration { get; set; }

    /// <summary>Multiplies the damage of charged attacks.</summary>
    public FixedPoint ChargeDamageMultiplier { get; set; }

    /// <summary>Carried for tools; no rule reads it.</summary>
    public FixedPoint EnterCoverHealthMultiplier { get; set; }

    /// <summary>The aggro the hero's attacks draw from rotlings.</summary>
    public FixedPoint AggroAmount { get; set; }

    /// <summary>The most rotlings the hero draws at once.</summary>
    public int MaxAggroTargets { get; set; }

    /// <summary>Handed to the combat view of each rotling the hero hits.</summary>
    public FixedPoint RotlingMoveSpeedMultiplier { get; set; }

    /// <summary>Attacks per burst; greater than 0 makes the hero attack in bursts.</summary>
    public FixedPoint BurstSize { get; set; }

    /// <summary>Seconds between the attacks of one burst.</summary>
    public FixedPoint BurstInterval { get; set; }

    /// <summary>The hero's movement speed in the combat scene.</summary>
    public FixedPoint MoveSpeed { get; set; }

    /// <summary>The shortest distance at which the hero attacks.</summary>
    public FixedPoint MinRange { get; set; }

    /// <summary>The longest distance at which the hero attacks.</summary>
    public FixedPoint MaxRange { get; set; }

    /// <summary>The hero leads a group of human enemies.</summary>
    public bool IsLeader { get; set; }

    /// <summary>The id of the cover (Cover) the hero uses as a human enemy.</summary>
    public string CoverId { get; set; } = null!;

    /// <summary>Damage multipliers against particular rotling types.</summary>
    public List<Hero_RotlingModifier> RotlingModifier { get; set; } = null!;

    /// <summary>The members of the group this hero leads.</summary>
    public List<Hero_TeamMember> TeamMember { get; set; } = null!;

    /// <summary>The hero's talents in unlock order: the first n are active when n are unlocked.</summary>
    public List<Hero_Talents> Talents { get; set; } = null!;
}
