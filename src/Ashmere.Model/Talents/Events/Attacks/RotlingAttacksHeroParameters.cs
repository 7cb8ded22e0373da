/*
 * Carries the damage of a rotling's blow against a hero, which talents raise or cut by parts of
 * the first value.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;
using Korvane.Sdk.Math;

public sealed class RotlingAttacksHeroParameters(
    CombatHeroModel heroModel, FixedPoint damage, long time)
    : AddDamageParameters(damage)
{
    public CombatHeroModel HeroModel { get; } = heroModel;

    /// <summary>The time of the fight.</summary>
    public long Time { get; } = time;
}
