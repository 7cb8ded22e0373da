/*
 * Carries the fatigue that a hero is about to get, for talents to reduce.
 */
namespace Ashmere.Model;

using Korvane.Sdk.Math;

public sealed class HeroAddFatigueParameters(FixedPoint fatigue)
{
    /// <summary>Milliseconds.</summary>
    public FixedPoint Fatigue { get; private set; } = fatigue;

    private readonly FixedPoint _baseFatigue = fatigue;

    /// <summary>
    /// Takes off a part of the first value and stops at zero: from 1000, two calls with 0.6 give
    /// 400 and then 0.
    /// </summary>
    public void ReduceFatigue(FixedPoint multiplier) => Fatigue = FixedPoint.Max(0, Fatigue - multiplier * _baseFatigue);
}
