/*
 * Holds the damage, target and time of the shot for the talents. The weapon serves only to set
 * ShotSilencing and is not kept, so the Hit that SubscribeToHits makes of this record has no
 * weapon.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>A shot that hits a human enemy.</summary>
public sealed class PlayerShootHeroParameters(
    Weapon weapon, RandomModel random, CombatHeroModel? heroModel, FixedPoint damage, bool isLegShot, long time)
    : AddDamageParameters(damage)
{
    public RandomModel Random { get; } = random;

    /// <summary>Null when a prop was hit.</summary>
    public CombatHeroModel? HeroModel { get; } = heroModel;

    public bool IsLegShot { get; } = isLegShot;

    public long Time { get; } = time;

    public ShotSilencing ShotSilencing { get; } =
        weapon.WeaponClass == WeaponClass.Bow ? ShotSilencing.Bow : ShotSilencing.None;
}
