namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>The power and stat values at one item level; rows are found by Level.</summary>
public sealed class PowerCurve : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public int Level { get; set; }

    /// <summary>The power of an item of each rarity at this level.</summary>
    public FixedPoint CommonEquivalent { get; set; }
    public FixedPoint RareEquivalent { get; set; }
    public FixedPoint EpicEquivalent { get; set; }
    public FixedPoint LegendaryEquivalent { get; set; }

    /// <summary>The stat multiplier of an item of each rarity at this level.</summary>
    public FixedPoint CommonStatCurve { get; set; }
    public FixedPoint RareStatCurve { get; set; }
    public FixedPoint EpicStatCurve { get; set; }
    public FixedPoint LegendaryStatCurve { get; set; }

    /// <summary>The enemy values at this level, one per rotling type.</summary>
    public List<PowerCurve_Rotling> Rotling { get; set; } = null!;
}
