/*
 * Carries the damage of a rotling's blow against a survivor; BetterRescuee sets it to zero for a
 * while, going by Time.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;
using Korvane.Sdk.Math;

public sealed class RotlingAttacksRescueeParameters(
    CombatRescueeModel rescuee, FixedPoint damage, long time)
    : AddDamageParameters(damage)
{
    public CombatRescueeModel Rescuee { get; } = rescuee;

    /// <summary>The time of the fight.</summary>
    public long Time { get; } = time;
}
