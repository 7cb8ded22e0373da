/*
 * Carries the radius of a grenade's explosion to the talents.
 */
namespace Ashmere.Model;

using Korvane.Sdk.Math;

public sealed class GrenadeRadiusParameters(FixedPoint explosionRadius)
{
    public FixedPoint ExplosionRadius { get; private set; } = explosionRadius;

    private readonly FixedPoint _baseExplosionRadius = explosionRadius;

    /// <summary>
    /// Bonuses add up on the first radius: from 10, 0.1 and 0.2 give 13 in either order.
    /// </summary>
    public void AddExplosionRadius(FixedPoint multiplier) => ExplosionRadius += _baseExplosionRadius * multiplier;
}
