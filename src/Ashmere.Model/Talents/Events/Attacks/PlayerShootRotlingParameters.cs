/*
 * Describes a player's shot at a rotling while talents may still change its damage, its aggro and
 * whether it is heard. Unlike the record of a shot at a human, it keeps the weapon, whose rotling
 * modifiers VeryStrongAgainst reads through the Hit.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed class PlayerShootRotlingParameters(
    RandomModel random,
    RotlingModel rotling,
    FixedPoint aggroAmount,
    FixedPoint damage,
    bool isLegShot,
    bool isHumanEnemiesMission,
    Weapon weapon,
    long time)
    : AddDamageParameters(damage), IDisableAggro
{
    public RandomModel Random { get; } = random;

    public RotlingModel Rotling { get; } = rotling;

    public Weapon Weapon { get; } = weapon;

    public FixedPoint AggroAmount { get; set; } = aggroAmount;

    public bool IsLegShot { get; } = isLegShot;

    public bool IsHumanEnemiesMission { get; } = isHumanEnemiesMission;

    public long Time { get; } = time;

    public ShotSilencing ShotSilencing { get; private set; } =
        weapon.WeaponClass == WeaponClass.Bow ? ShotSilencing.Bow : ShotSilencing.None;

    /// <summary>
    /// Sets one bit and leaves the rest, so the order in which talents call it and how often make
    /// no difference.
    /// </summary>
    public void DisableAggro() => ShotSilencing |= ShotSilencing.Talent;
}
