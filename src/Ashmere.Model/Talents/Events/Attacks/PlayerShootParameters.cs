/*
 * Lets talents change the aggro of a shot or silence it; there is no damage to change, so it has
 * no AddDamage.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>A shot that hurts nobody.</summary>
public sealed class PlayerShootParameters(Weapon weapon, FixedPoint aggroAmount, bool isHumanEnemiesMission) : IDisableAggro
{
    public FixedPoint AggroAmount { get; set; } = aggroAmount;

    public bool IsHumanEnemiesMission { get; } = isHumanEnemiesMission;

    public ShotSilencing ShotSilencing { get; private set; } =
        weapon.WeaponClass == WeaponClass.Bow ? ShotSilencing.Bow : ShotSilencing.None;

    /// <summary>
    /// Joins the flag to the one set by the weapon, so a bow's shot ends with both Bow and Talent.
    /// </summary>
    public void DisableAggro() => ShotSilencing |= ShotSilencing.Talent;
}
