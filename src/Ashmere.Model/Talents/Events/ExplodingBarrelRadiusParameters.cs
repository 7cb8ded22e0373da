/*
 * Carries the radius of a barrel's explosion to the talents, which enlarge it.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed class ExplodingBarrelRadiusParameters(FixedPoint explosionRadius, int missionLevel, Ged ged)
{
    public FixedPoint ExplosionRadius { get; private set; } = explosionRadius;

    public int MissionLevel { get; } = missionLevel;

    public Ged Ged { get; } = ged;

    private readonly FixedPoint _baseExplosionRadius = explosionRadius;

    /// <summary>
    /// Adds a part of the first radius, not of the current one: from 4, two calls with 0.5 give 6
    /// and then 8, not 9.
    /// </summary>
    public void AddExplosionRadius(FixedPoint multiplier) => ExplosionRadius += _baseExplosionRadius * multiplier;
}
