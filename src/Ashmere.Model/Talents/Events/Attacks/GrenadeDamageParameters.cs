/*
 * Carries a grenade's damage to the talents, which change it through AddDamage.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed class GrenadeDamageParameters(Ged ged, FixedPoint damage) : AddDamageParameters(damage)
{
    public Ged Ged { get; } = ged;
}
