namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>One grenade or other throwable. Its Id is the id of its item.</summary>
public sealed class Throwable : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The throwable's item.</summary>
    public Item Item { get; set; } = null!;

    /// <summary>Seconds from the throw to the detonation.</summary>
    public FixedPoint DetonationSeconds { get; set; }

    /// <summary>The radius of the damage.</summary>
    public FixedPoint ExplosionRadius { get; set; }

    /// <summary>Carried for tools; no rule reads it.</summary>
    public FixedPoint StunSeconds { get; set; }

    /// <summary>Multiplies the throwable's damage from the power curve.</summary>
    public FixedPoint DamageMultiplier { get; set; }

    /// <summary>The random variation of the damage.</summary>
    public FixedPoint DamageVariation { get; set; }

    /// <summary>The radius of the knock-back.</summary>
    public FixedPoint KnockBackRadius { get; set; }

    /// <summary>The force of the knock-back.</summary>
    public FixedPoint KnockBackForce { get; set; }

    /// <summary>Seconds between two throws.</summary>
    public FixedPoint RateOfFire { get; set; }

    /// <summary>Handed to the combat view of each rotling the explosion reaches.</summary>
    public FixedPoint RotlingMoveSpeedMultiplier { get; set; }

    /// <summary>Damage multipliers against particular rotling types.</summary>
    public List<Throwable_RotlingModifier> RotlingModifier { get; set; } = null!;
}
