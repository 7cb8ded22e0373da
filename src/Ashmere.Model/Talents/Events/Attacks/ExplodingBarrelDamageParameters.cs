/*
 * Carries the damage of an exploding barrel to the talents, which change it through the inherited
 * AddDamage.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed class ExplodingBarrelDamageParameters(
    Ged ged, int missionLevel, FixedPoint damage)
    : AddDamageParameters(damage)
{
    public Ged Ged { get; } = ged;

    public int MissionLevel { get; } = missionLevel;
}
