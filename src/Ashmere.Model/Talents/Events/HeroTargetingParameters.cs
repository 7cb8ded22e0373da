/*
 * Carries a hero's chance of a headshot to the talents.
 */
namespace Ashmere.Model;

using Korvane.Sdk.Math;

public sealed class HeroTargetingParameters(FixedPoint headshotChance)
{
    public FixedPoint HeadshotChance { get; private set; } = headshotChance;

    private readonly FixedPoint _baseHeadshotChance = headshotChance;

    /// <summary>
    /// Adds a part of the first chance: from 0.2, two calls with 0.5 give 0.3 and then 0.4.
    /// </summary>
    public void AddHeadshotChance(FixedPoint multiplier) => HeadshotChance += _baseHeadshotChance * multiplier;
}
