/*
 * Carries the damage that a player's shot does to a cover; the weapon is used only to work out the
 * silencing and is not kept.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed class PlayerShootCoverParameters(
    Weapon weapon, CoverModel cover, FixedPoint damage)
    : AddDamageParameters(damage)
{
    public CoverModel Cover { get; } = cover;

    public ShotSilencing ShotSilencing { get; } =
        weapon.WeaponClass == WeaponClass.Bow ? ShotSilencing.Bow : ShotSilencing.None;
}
