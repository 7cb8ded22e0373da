/*
 * Carries the radius of a weapon's recoil to the talents, which reduce it.
 */
namespace Ashmere.Model;

using Korvane.Sdk.Math;

public sealed class WeaponRecoilParameters(FixedPoint recoilRadius)
{
    public FixedPoint RecoilRadius { get; private set; } = recoilRadius;

    private readonly FixedPoint _baseRecoilRadius = recoilRadius;

    /// <summary>
    /// Takes off a part of the first radius: from 10, two calls with 0.25 give 7.5 and then 5.
    /// </summary>
    public void ReduceRecoil(FixedPoint multiplier) => RecoilRadius -= _baseRecoilRadius * multiplier;
}
