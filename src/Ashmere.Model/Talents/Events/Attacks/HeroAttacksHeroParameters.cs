/*
 * Describes a hero's attack on another hero while talents may still change its damage or ask for
 * more targets. SubscribeToHits turns it into a Hit with both models, which marks it as an attack
 * and not a shot of the player's.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed class HeroAttacksHeroParameters(
    RandomModel random,
    Hero attackerHero,
    CombatHeroModel attackerHeroModel,
    string targetHeroId,
    CombatHeroModel targetHeroModel,
    FixedPoint damage,
    AoEAttackState attackState,
    long time)
    : AreaOfEffectParameters(damage, attackState)
{
    public RandomModel Random { get; } = random;

    public Hero AttackerHero { get; } = attackerHero;

    public CombatHeroModel AttackerHeroModel { get; } = attackerHeroModel;

    /// <summary>As talents name their owners.</summary>
    public string TargetHeroId { get; } = targetHeroId;

    public CombatHeroModel TargetHeroModel { get; } = targetHeroModel;

    public long Time { get; } = time;

    /// <summary>
    /// Follows from the attacker's weapon class alone; this record has no DisableAggro, so talents
    /// cannot add to it.
    /// </summary>
    public ShotSilencing ShotSilencing { get; } =
        attackerHero.WeaponClass == WeaponClass.Bow ? ShotSilencing.Bow : ShotSilencing.None;
}
