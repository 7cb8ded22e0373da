/*
 * Describes a hero's attack on a rotling while talents may still change its damage, its aggro and
 * whether it is heard. SubscribeToHits passes it on as a Hit with the hero as attacker.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed class HeroAttacksRotlingParameters(
    RandomModel random,
    Hero hero,
    CombatHeroModel heroModel,
    FixedPoint aggroAmount,
    RotlingModel rotling,
    FixedPoint damage,
    AoEAttackState attackState,
    long time)
    : AreaOfEffectParameters(damage, attackState), IDisableAggro
{
    public RandomModel Random { get; } = random;

    public Hero Hero { get; } = hero;

    public CombatHeroModel HeroModel { get; } = heroModel;

    public FixedPoint AggroAmount { get; set; } = aggroAmount;

    public RotlingModel Rotling { get; } = rotling;

    public long Time { get; } = time;

    public ShotSilencing ShotSilencing { get; private set; } =
        hero.WeaponClass == WeaponClass.Bow ? ShotSilencing.Bow : ShotSilencing.None;

    /// <summary>
    /// Adds a flag and keeps the one that is there: Bow, 2, becomes 3, and None, 0, becomes 1. A
    /// second call changes nothing.
    /// </summary>
    public void DisableAggro() => ShotSilencing |= ShotSilencing.Talent;
}
