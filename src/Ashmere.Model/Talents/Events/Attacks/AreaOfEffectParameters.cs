/*
 * Adds to the damage the stage of an attack that may spread to others.
 */
namespace Ashmere.Model;

using Korvane.Sdk.Math;

public abstract class AreaOfEffectParameters(FixedPoint damage, AoEAttackState attackState) : AddDamageParameters(damage)
{
    public AoEAttackState AoEAttackState { get; private set; } = attackState;

    /// <summary>
    /// Overwrites the stage, so talents called later see the request instead of the state the
    /// attack came with.
    /// </summary>
    public void PrepareAdditionalAttackTargets() => AoEAttackState = AoEAttackState.PrepareAdditionalAttackTargets;
}
