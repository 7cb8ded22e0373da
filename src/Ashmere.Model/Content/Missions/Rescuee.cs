namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>
/// One kind of rescuee met in fights. For each rescuee place of a layout a kind is drawn among all rows, weighted by
/// SpawnWeight, with the fight's layout random stream.
/// </summary>
public sealed class Rescuee : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The kind's weight in the draw.</summary>
    public int SpawnWeight { get; set; }

    /// <summary>Carried for tools; no rule reads it.</summary>
    public WeaponClass WeaponClass { get; set; }

    /// <summary>
    /// Multiplies the common-rarity stat of the power curve at the fight's level into the rescuee's health.
    /// </summary>
    public FixedPoint HealthMultiplier { get; set; }

    /// <summary>The rescuee's attack rate.</summary>
    public FixedPoint AttackRate { get; set; }

    /// <summary>Carried for tools; no rule reads it.</summary>
    public FixedPoint HitChance { get; set; }

    /// <summary>The rescuee's maximum attack range.</summary>
    public FixedPoint MaxRange { get; set; }
}
