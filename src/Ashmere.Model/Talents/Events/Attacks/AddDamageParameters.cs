namespace Ashmere.Model;

using Korvane.Sdk.Math;

/// <summary>Damage that is about to be done. Bonuses are parts of what it was at first, so they add up.</summary>
public abstract class AddDamageParameters(FixedPoint damage)
{
    private readonly FixedPoint _baseDamage = damage;

    public FixedPoint Damage { get; set; } = damage;

    public void AddDamage(FixedPoint multiplier) => Damage = FixedPoint.Max(0, Damage + multiplier * _baseDamage);

    public void ResetDamage() => Damage = 0;
}
